/*
 * Draws the title row of a section, with optional content beside the title and an optional link at
 * the far end. Without a handler for more there is no link at all, so a section that shows
 * everything simply leaves it out.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { getFontName } from '@/ui/theme/Fonts';
import { SPACE } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface SectionHeaderProps {
  title: string;
  /** Leads to all that the section has only a few of. */
  onMore?: () => void;
  /** Stands beside the title. */
  children?: ReactNode;
}

/** What a section of the home screen is called. */
export function SectionHeader({ title, onMore, children }: SectionHeaderProps) {
  const { getTranslation: t, language } = useTranslation();
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.header}>
      <ShrinkingText
        role="heading"
        minimumFontScale={0.8}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[styles.title, { color: TEXT.QUATERNARY, fontFamily: getFontName(language) }]}
      >
        {title}
      </ShrinkingText>
      {children}
      {onMore && (
        <NativePressable
          accessibilityLabel={t('newHome:more')}
          accessibilityRole="link"
          hitSlop={SPACE.S}
          onPress={onMore}
          style={styles.more}
        >
          <Typography variant="b2" color="SECONDARY" numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE}>
            {t('newHome:more')}
          </Typography>
          <ChevronRight size={16} color={TEXT.SECONDARY} />
        </NativePressable>
      )}
    </View>
  );
}

/**
 * The most that the system's text size may enlarge this row: a title of 16 grows to 19.2 and no
 * further. It stands below the component that uses it, which works because it is read only when
 * rendering.
 */
const MOST_SCALE = 1.2;

/**
 * The title may shrink to leave room for its neighbours, and the automatic margin pushes the link
 * to the end of the row, whatever stands between them.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 24 },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    minHeight: 44,
    marginLeft: 'auto',
    paddingLeft: SPACE.S,
  },
});
