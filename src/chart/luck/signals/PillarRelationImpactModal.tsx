/*
 * Shows a dialog about one event: a row of names for each distinct set of pillars, then each
 * distinct explanation once. The parent opens and closes it through `group`, while the dialog
 * keeps its own copy of the last one for its content. Whatever several items have in common is
 * merged before rendering, and if neither names nor texts remain, a translated line says so.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import AppModal from '@/ui/overlay/AppModal';
import { useAppDialogStyles } from '@/ui/overlay/modalAppearance';
import ModalHeader from '@/ui/overlay/ModalHeader';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CardText } from '../../cards/CardText';
import { pillarNames, type RelationImpactGroup } from './relationNotes';
import { useTermTexts } from './useTermTexts';

interface PillarRelationImpactModalProps {
  /** Open while there is one. */
  group?: RelationImpactGroup;
  /**
   * Has to clear `group` in the parent, since the dialog can't hide itself.
   */
  onClose: () => void;
}

/** Which pillars an event lies between, and what it means. */
export function PillarRelationImpactModal({ group, onClose }: PillarRelationImpactModalProps) {
  const { getTranslation } = useTranslation();
  const { textOr } = useTermTexts();
  const { TEXT } = useTheme().colors;
  // The scroll area may take 58% of the window, but no less than 220 and no more than 520: a
  // height of 800 allows 464, one of 1000 stops at 520.
  const { height } = useWindowDimensions();
  const { descriptionContent } = useAppDialogStyles();
  // It is still read while the dialog fades out.
  const [shown, setShown] = useState(group);
  // Setting state while rendering makes React start over at once with the new group, and the
  // comparison ends the loop. When `group` becomes undefined nothing is set, so the last one
  // stays.
  if (group && group !== shown) setShown(group);
  const items = shown?.items ?? [];
  // The joined names serve as the key, so two items with the same names in the same order give one
  // row. Items without names are dropped.
  const pillars = [
    ...new Map(items.map(pillarNames).map((names) => [names.join('|'), names])).values(),
  ].filter((names) => names.length > 0);
  // Texts are trimmed before they are compared, so a difference in outer spaces doesn't show one
  // twice; missing ones become empty and are filtered out.
  const texts = [...new Set(items.map(({ 描述: text }) => text?.trim() ?? ''))].filter(Boolean);

  return (
    <AppModal
      visible={group !== undefined}
      onRequestClose={onClose}
      onBackdropPress={onClose}
      contentStyle={descriptionContent}
    >
      <ModalHeader
        title={shown && textOr('dashboard:pillarRelationsChanges.events.', shown.event)}
        onClose={onClose}
      />
      <NoScrollBarScrollView
        style={{ maxHeight: Math.max(220, Math.min(520, height * 0.58)) }}
        contentContainerStyle={styles.content}
      >
        {pillars.map((names) => (
          <RelationPillarGroupRow key={names.join('|')} pillars={names} />
        ))}
        {texts.map((text) => (
          <CardText key={text}>{text}</CardText>
        ))}
        {pillars.length + texts.length === 0 && (
          <Text selectable style={[styles.text, { color: TEXT.TERTIARY }]}>
            {getTranslation('dashboard:pillarRelationsChanges.empty')}
          </Text>
        )}
      </NoScrollBarScrollView>
    </AppModal>
  );
}

/**
 * Each connector sits in one box with the name that follows it, so the two stay together when the
 * row wraps.
 */
function RelationPillarGroupRow({ pillars }: { pillars: readonly string[] }) {
  const { textOr } = useTermTexts();
  const { BORDER, TEXT } = useTheme().colors;
  return (
    <View style={styles.pillars}>
      {pillars.map((name, index) => (
        <View key={index} style={styles.pillar}>
          {index > 0 && <View style={[styles.connector, { backgroundColor: BORDER.PRIMARY }]} />}
          <Text selectable style={[styles.text, { color: TEXT.QUATERNARY }]}>
            {textOr('dashboard:pillarRelationsChanges.pillars.', name)}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingTop: 12 },
  pillars: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  pillar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  connector: { width: 16, height: 1 },
  text: { fontSize: 14, lineHeight: 22 },
});
