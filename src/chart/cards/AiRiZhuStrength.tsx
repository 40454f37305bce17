/*
 * Shows the day master's element and strength as a heading and a circle, and opens a dialog on the
 * sources of the strength when the circle is pressed. The strength section is kept in state, so it
 * can outlive a record of the same person that comes without it. The element and its colour aren't
 * kept: they are worked out from the current record on each render.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { getWuXingFromTiangan } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { getWuXingColor } from './elementColours';
import { EnergySourceDialog } from './EnergySourceDialog';
import RiZhuCircle from './RiZhuCircle';

export { getRiZhuColor } from './elementColours';

/** How strong the day master is, and why. */
export default function RZzhuStrength({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { TEXT } = useTheme().colors;
  const [isOpen, setIsOpen] = useState(false);

  // A record that lacks the section doesn't take away what the card has shown of the same person.
  const given = data?.basicInfo?.日主强弱;
  // The id is kept beside the section, because it tells a thinner record of the same person from a
  // record of someone else.
  const [{ id, section }, hold] = useState({ id: data?.id, section: given });
  // Another id replaces the section even with undefined, so one person's strength never shows
  // under another's name. With the same id, a new section replaces the old one and a missing one
  // changes nothing. Setting state here makes React render again before it shows anything; the
  // condition is false by then, which is what ends the repetition.
  if (data?.id !== id || (given && given !== section)) hold({ id: data?.id, section: given });

  const element = getWuXingFromTiangan(data?.basicInfo?.八字各柱信息?.日?.天干) ?? '';
  const color = getWuXingColor(element);
  const level = section?.日主强弱 ?? '';
  // The key is the element followed by 日. Without an element the text stays empty and nothing is
  // looked up.
  const elementText = element && getTranslation(`dashboard:rizhuStrength.${element}日`);
  const levelText = level && getTranslation(`dashboard:rizhuStrength.${level}`);

  // The no-break spaces around the dot keep the heading from breaking there. The dialog and the
  // circle read the kept section, so they agree with each other.
  return (
    <AnalysisCard
      title="dashboard:type.rizhuStrength"
      wiki={[WikiContentType.OTHERITEMS, '身强身弱']}
      guide="dashboard:rizhuStrength.strengthDesc"
      guideSections={['analysis', 'energyCircle', 'exploration']}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.body}>
        <Text style={[styles.heading, { color: TEXT.QUATERNARY }]}>
          <Text style={{ color }}>{elementText}</Text>
          {`\u00A0\u00B7\u00A0${levelText}`}
        </Text>
        {section?.副标题 ? <SmallText>{section.副标题}</SmallText> : null}
        <RiZhuCircle
          wuxing={element}
          level={level}
          label={`${elementText} ${levelText}`}
          onClick={() => {
            // Opening is tracked here; closing the dialog only resets the state.
            trackEvent(TRACKING_EVENTS.BOARD_CLICK_QIANG_RUO_CHART, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
            setIsOpen(true);
          }}
        />
        <SmallText>{getTranslation('dashboard:rizhuStrength.tip')}</SmallText>
      </View>
      <EnergySourceDialog
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        title={getTranslation('dashboard:rizhuStrength.energy.title')}
        color={color}
        sources={section?.强弱分析}
      />
    </AnalysisCard>
  );
}

const SmallText = ({ children }: { children: string }) => (
  <MarkdownCustom type={TextEnum.Tip_small} color="#7e7e7e" style={{ text: styles.centred }}>
    {children}
  </MarkdownCustom>
);

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 8 },
  heading: {
    fontFamily: HEADING_FONT_FAMILY,
    fontSize: 16,
    lineHeight: 24,
    fontWeight: '500',
    textAlign: 'center',
  },
  centred: { textAlign: 'center' },
});
