/*
 * Lists the chart's spirits in groups, each under a heading with its theme and, where there is
 * one, a small picture. Pressing a spirit opens its tip through `showTermTip`, which reports by
 * way of `onChangeTipProps`. The groups keep the order in which the record gives them.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useTermTip } from '../termTip';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { withoutFirstBreak } from './termTexts';
import TagText from './TagText';

/** The spirits of the chart by theme of life. A chart without any has no such card. */
export default function AiShenSha({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const showTermTip = useTermTip(onChangeTipProps);
  const groups = data?.basicInfo?.神煞分析信息;
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // every render. `Array.isArray` also turns away a value that is there but isn't a list, on which
  // `map` would fail.
  if (!Array.isArray(groups) || groups.length === 0) return null;

  // A group without a list of spirits still shows its heading. The spirits are keyed by name, so a
  // name should occur once within its group.
  return (
    <AnalysisCard
      title="dashboard:type.shensha2"
      wiki={[WikiContentType.SHENSHA, '神煞介绍']}
      guide="dashboard:shenshaCard.guideDes"
      guideSections={['analysis', 'exploration']}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.groups}>
        {groups.map(({ 图标: icon, 神煞标签: theme, 神煞列表: spirits }, index) => (
          <View key={index} style={styles.group}>
            <View style={styles.heading}>
              <ShenShaIcon code={icon} />
              <Text style={[styles.theme, { color: TEXT.PRIMARY }]}>
                {getTranslation(`global:bazi.shensha_tag.${theme}`)}
              </Text>
            </View>
            <View style={styles.spirits}>
              {spirits?.map((spirit) => {
                // The tip gets the translated name unchanged, while the tag and its accessibility
                // label get it through `withoutFirstBreak`. The untranslated `spirit` goes along
                // as the term.
                const name = getTranslation(`global:bazi.shensha.${spirit}`);
                return (
                  <NativePressable
                    key={spirit}
                    accessibilityLabel={withoutFirstBreak(name)}
                    hitSlop={4}
                    onPress={() => showTermTip(name, WikiContentType.SHENSHA, spirit)}
                  >
                    <TagText>{withoutFirstBreak(name)}</TagText>
                  </NativePressable>
                );
              })}
            </View>
          </View>
        ))}
      </View>
    </AnalysisCard>
  );
}

/**
 * The keys are strings, and a `Map` doesn't convert on lookup: the number 1 would not find '1'.
 */
const PICTURES = new Map([
  ['1', AI_ICONS.GUIREN],
  ['2', AI_ICONS.YOUQIAN],
  ['3', AI_ICONS.CONGMING],
  ['4', AI_ICONS.LINGDAO],
  ['5', AI_ICONS.TAOHUA],
]);

/**
 * A code that has no picture draws nothing, so the theme moves to the start of the heading.
 */
function ShenShaIcon({ code }: { code: string }) {
  const picture = PICTURES.get(code);
  return picture === undefined ? null : <AppImage source={picture} style={styles.icon} />;
}

/**
 * The spirits are indented by 22, the icon's 16 and the heading's gap of 6, so they line up under
 * the theme's text. A change to either has to be made there too.
 */
const styles = StyleSheet.create({
  groups: { gap: 12 },
  group: { gap: 6 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 16, height: 16 },
  theme: { fontSize: 14, lineHeight: 28 },
  spirits: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingLeft: 22 },
});
