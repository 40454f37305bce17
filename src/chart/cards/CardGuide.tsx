/*
 * Builds the body of a card's guide from translation keys: summary, titled sections, further
 * children, then a closing notice. Keys are put together from one group name, so a card names its
 * group and sections and passes no texts. The small text components are exported for cards that
 * add parts of their own in the same style.
 */
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { MessageDialogBody } from '@/ui/overlay/MessageDialog';
import { useTheme } from '@/ui/theme/ThemeContext';

interface CardGuideProps {
  /** Group of the texts. */
  texts: string;
  /**
   * Each name gives two keys: `ai` in the group `dashboard:wuxing.energyDesc` reads
   * `dashboard:wuxing.energyDesc.ai.title` and `.content`. Names also serve as React keys, so they
   * must not repeat.
   */
  sections?: readonly string[];
  /**
   * Shown unless it is `false`. An undefined value passed on by `AnalysisCard` counts as not given
   * and takes the default of true.
   */
  notice?: boolean;
  /** Between paragraphs. */
  gap?: number;
  /**
   * Placed after the sections and before the notice, which stays last.
   */
  children?: ReactNode;
}

/** How to read a card: a summary, titled sections, and a word on what a chart can't tell. */
export function CardGuide({ texts, sections = [], notice = true, gap = 0, children }: CardGuideProps) {
  return (
    <MessageDialogBody style={{ gap }}>
      <GuideText text={`${texts}.summary`} />
      {sections.map((section) => (
        <Fragment key={section}>
          <GuideHeading text={`${texts}.${section}.title`} />
          <GuideText text={`${texts}.${section}.content`} />
        </Fragment>
      ))}
      {children}
      {notice && <GuideNotice />}
    </MessageDialogBody>
  );
}

/**
 * Takes a key and translates it; use `GuideLine` for text that is already finished, or it would be
 * looked up as a key.
 */
export function GuideText({ text }: { text: string }) {
  const { getTranslation } = useTranslation();
  return <GuideLine>{getTranslation(text)}</GuideLine>;
}

/** A text that has been put together. */
export const GuideLine = ({ children }: { children: string }) => (
  <MarkdownCustom type={TextEnum.Body_small}>{children}</MarkdownCustom>
);

export function GuideHeading({ text }: { text: string }) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.heading}>
      <MarkdownCustom type={TextEnum.H6} color={TEXT.QUINARY} style={{ text: styles.bold }}>
        {getTranslation(text)}
      </MarkdownCustom>
    </View>
  );
}

/**
 * Its key is fixed rather than built from the group, so all guides share one wording.
 */
function GuideNotice() {
  const { getTranslation } = useTranslation();
  return (
    <View style={styles.notice}>
      <MarkdownCustom type={TextEnum.Tip_small} color="#7e7e7e" style={{ text: styles.noticeText }}>
        {getTranslation('dashboard:wuxing.energyDesc.notice')}
      </MarkdownCustom>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: 12, marginBottom: 4 },
  bold: { fontWeight: '600' },
  notice: { marginTop: 12, paddingVertical: 12, borderTopWidth: 1, borderTopColor: '#e7e7e7' },
  noticeText: { lineHeight: 16, textAlign: 'center' },
});
