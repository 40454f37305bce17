/*
 * Draws one chapter of a report as a bordered card: a header with the title, the text below it and
 * a disclaimer at the foot. It keeps no state of its own; colours, text and the choice of renderer
 * come from the caller. ReportPane stays with the default renderer, while YearReports picks one
 * for each chapter by what its text contains.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom from '@/rich-text/MarkdownCustom';
import { MarkdownItRenderer } from '@/rich-text/report/MarkdownItRenderer';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import NativePressable from '@/ui/controls/NativePressable';
import type { ThemeColors } from '@/ui/theme/Colors';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';

interface ReportParagraphCardProps {
  title: string;
  /**
   * ReportPane passes this through dressDiagrams first; YearReports hands it over as it is.
   */
  text: string;
  /** Place in the report. The first card offers to write the report anew. */
  index: number;
  /**
   * Without it even the first card has no button. In ReportPane a tap merely opens the question
   * whether to go on; the request follows the confirmation.
   */
  onRegenerate?: () => void;
  colors: ThemeColors;
  renderer?: 'markdown' | 'markdownit';
}

/**
 * Kept outside the component so that the renderers get the same array on every render, not a new
 * one each time.
 */
const STYLE_TYPE = ['markdown-body-report'];

/** One chapter of a report. */
export function ReportParagraphCard({
  title,
  text,
  index,
  onRegenerate,
  colors,
  renderer = 'markdown',
}: ReportParagraphCardProps) {
  const { getTranslation } = useTranslation();
  // The disclaimer takes TEXT.BLUR where the theme has no DISCLAIMER colour.
  const { BACKGROUND, BORDER, TEXT } = colors;
  return (
    <View style={[styles.card, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.QUATERNARY }]}>
      <View style={[styles.header, { borderColor: BORDER.CHART }]}>
        <Text accessibilityRole="header" style={[styles.title, { color: TEXT.QUATERNARY }]}>
          {title}
        </Text>
        {index === 0 && onRegenerate && (
          <NativePressable hitSlop={10} onPress={onRegenerate}>
            <Text style={[styles.regenerate, { color: TEXT.BLUR }]}>
              {getTranslation('dashboard:unlockReport.regBtn')}
            </Text>
          </NativePressable>
        )}
      </View>
      {renderer === 'markdownit' ? (
        <MarkdownItRenderer content={text} color={TEXT.QUATERNARY} styleType={STYLE_TYPE} />
      ) : (
        <MarkdownCustom color={TEXT.QUATERNARY} styleType={STYLE_TYPE} cacheStaticContent>
          {text}
        </MarkdownCustom>
      )}
      <Text maxFontSizeMultiplier={1.2} style={[styles.disclaimer, { color: TEXT.DISCLAIMER ?? TEXT.BLUR }]}>
        {getTranslation('agent:agentchat.aiDisclaimer')}
      </Text>
    </View>
  );
}

/**
 * The title's flex: 1 takes the width that the button leaves, so a long title wraps and doesn't
 * push the button out.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: RADIUS.CONTROL,
    borderWidth: 1,
    marginBottom: SPACE.M,
    padding: SPACE.L,
    boxShadow: SHADOW.LOW,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingBottom: 8,
    marginBottom: 8,
    borderBottomWidth: 1,
  },
  title: { flex: 1, fontFamily: HEADING_FONT_FAMILY, fontSize: 26, lineHeight: 36, fontWeight: '400' },
  regenerate: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  disclaimer: { marginTop: 12, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
