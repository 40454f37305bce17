/*
 * Turns the birth and the chosen luck into columns and draws their relations below a title, in a
 * view that scrolls sideways when the diagram is wider than the page. The same columns go to
 * relationsAmong and to the layout, because the relations refer to columns by number.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { StartYunTime } from '@/bazi/utils';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import { usePageWidth } from '../pageWidth';
import { FourPillarsRelationsLayout } from './FourPillarsRelationsLayout';
import type { LuckSelection } from './luckSelection';
import { isKnown, relationColumns, relationsAmong } from './relationColumns';

interface FourPillarsRelationsPanelProps extends LuckSelection {
  details?: Profile;
  startYunTime?: StartYunTime;
}

/** What the pillars of the birth and of the chosen luck are to each other. */
export function FourPillarsRelationsPanel({
  details,
  startYunTime,
  ...selection
}: FourPillarsRelationsPanelProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  // The diagram may be wider; its title is to be seen all the same.
  const pageWidth = usePageWidth();
  // Worked out anew on each render, so the diagram follows the selection directly. If none of the
  // columns is known, the title bar stands alone.
  const columns = relationColumns(details, selection, startYunTime);
  return (
    <NoScrollBarScrollView horizontal style={styles.panel} contentContainerStyle={styles.content}>
      <View style={styles.drawing}>
        <View style={[styles.titleBar, { width: pageWidth - 32, backgroundColor: BACKGROUND.QUINARY }]}>
          <Text style={[styles.title, { color: TEXT.QUATERNARY }]}>
            {getTranslation('dashboard:dayun.fourPillars.title')}
          </Text>
        </View>
        {columns.some(isKnown) && (
          <FourPillarsRelationsLayout columns={columns} {...relationsAmong(columns)} />
        )}
      </View>
    </NoScrollBarScrollView>
  );
}

/**
 * The title bar's side margins of 16 make up the 32 that its width leaves off: a page of 390 gives
 * a bar of 358. Change both together, or the bar no longer fits the page.
 */
const styles = StyleSheet.create({
  panel: { marginVertical: 16 },
  content: { minWidth: '100%' },
  drawing: { flexGrow: 1 },
  titleBar: {
    height: 46,
    borderRadius: 23,
    marginHorizontal: 16,
    marginBottom: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { fontSize: 18 },
});
