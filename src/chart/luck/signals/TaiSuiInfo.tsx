/*
 * Shows how the selected year stands towards the animal of the birth. The year's signals are
 * filtered first and decide whether there is a card at all. An optional first section gives the
 * birth animal with its picture and branch, and a second one lists the signals under a title
 * composed from the year's stem, branch and animal. Branches are matched to animals by position in
 * two lists, so those lists must keep the same order.
 */
import Bug from 'lucide-react-native/icons/bug';
import Hammer from 'lucide-react-native/icons/hammer';
import Landmark from 'lucide-react-native/icons/landmark';
import Sprout from 'lucide-react-native/icons/sprout';
import Swords from 'lucide-react-native/icons/swords';
import Zap from 'lucide-react-native/icons/zap';
import type { LucideIcon } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DI_ZHI_LIST, shengXiaoPinyinMap } from '@/bazi/Bazi';
import type { DaYunYearEntry } from '@/bazi/utils';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import { AppImage } from '@/ui/media/AppImage';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import BaziCard from '../../cards/BaziCard';
import { CardText } from '../../cards/CardText';
import type { LuckCycleNode } from '../luckCycleTypes';
import { useTermTexts } from './useTermTexts';

/**
 * Keyed by the event text exactly as it arrives in the signals. An event that is not listed here
 * still gets a row, with the fallback look chosen below.
 */
const KINDS = new Map<string, { Icon: LucideIcon; color: string }>([
  ['值太岁', { Icon: Landmark, color: '#b45309' }],
  ['冲太岁', { Icon: Swords, color: '#b91c1c' }],
  ['刑太岁', { Icon: Zap, color: '#7c3aed' }],
  ['害太岁', { Icon: Bug, color: '#0f766e' }],
  ['破太岁', { Icon: Hammer, color: '#c2410c' }],
  ['相安无事', { Icon: Sprout, color: '#15803d' }],
]);

/** The animals in the order of the branches. */
const ANIMALS = Object.keys(shengXiaoPinyinMap);
/**
 * The index of the branch picks the animal: a branch at index 4 takes the fifth key of
 * shengXiaoPinyinMap. For an unknown or undefined branch findIndex gives -1, and reading that
 * index gives undefined, which animalText turns into an empty string.
 */
const animalOf = (branch: string | undefined) => ANIMALS[DI_ZHI_LIST.findIndex((name) => name === branch)];

/**
 * All three props may be absent. Without details only the birth section is left out, while a
 * missing year or node removes the card.
 */
interface TaiSuiInfoProps {
  details?: Profile;
  selectedLiuNian?: DaYunYearEntry | null;
  liuNianNode?: LuckCycleNode;
}

/** How the animal of a year meets the animal of the birth. */
export function TaiSuiInfo({ details, selectedLiuNian, liuNianNode }: TaiSuiInfoProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const { translateGanZhi } = useTermTexts();
  // The empty object allows for a null or undefined selection; year, tiangan and dizhi are then
  // undefined and the check on year ends the render.
  const { year, tiangan, dizhi } = selectedLiuNian?.liunian ?? {};
  // A signal counts only if both its event and its description hold more than blanks, so no row
  // appears with half of its content.
  const signals = (liuNianNode?.太岁信号 ?? []).filter(({ 事件, 描述 }) => 事件?.trim() && 描述?.trim());
  // This comes after the hooks, which must run on every render, and before the title is built, so
  // the title always has a year to show.
  if (!year || signals.length === 0) return null;

  const text = (key: string, values?: Record<string, string | number>) =>
    getTranslation(`dashboard:taiSui.${key}`, values);
  // The guard keeps an undefined animal from being looked up as part of a translation key.
  const animalText = (animal: string | undefined) =>
    animal ? getTranslation(`global:bazi.shenxiao.${animal}`) : '';
  // The || operator also passes over an empty zodiac, not just an undefined one, and then takes
  // the animal from basicInfo.
  const natalAnimal = details?.zodiac || details?.basicInfo?.生肖;
  const natalBranch = details?.basicInfo?.八字各柱信息?.年?.地支;
  // The picture is optional. Its 48 by 48 box is rendered either way, so the text beside it keeps
  // its place when there is no image.
  const picture = getZodiacIconSource(natalAnimal);
  const annualTitle = [
    text('annualPrefix'),
    text('prefixGanZhiSeparator'),
    translateGanZhi('tiangan', tiangan),
    text('ganZhiSeparator'),
    translateGanZhi('dizhi', dizhi),
    text('branchZodiacSeparator'),
    text('annualYearText', { zodiac: animalText(animalOf(dizhi)), year }),
  ].join('');

  return (
    <BaziCard title={text('title')}>
      <View style={styles.sections}>
        {natalBranch && animalText(natalAnimal) !== '' && (
          <TaiSuiSection title={text('natalTitle')}>
            <View style={styles.natal}>
              <View style={styles.picture}>
                {picture !== undefined && (
                  <AppImage source={picture} resizeMode="contain" style={styles.picture} />
                )}
              </View>
              <Text style={[styles.text, { color: TEXT.QUATERNARY }]}>
                {translateGanZhi('dizhi', natalBranch) +
                  text('natalValueSeparator') +
                  animalText(natalAnimal)}
              </Text>
            </View>
          </TaiSuiSection>
        )}
        <TaiSuiSection title={annualTitle}>
          {signals.map(({ 事件: event, 描述: description }, index) => {
            // The fallback takes its colour from the theme, which is why it is built here and not
            // in the map outside the component.
            const { Icon, color } = KINDS.get(event) ?? { Icon: Sprout, color: TEXT.QUATERNARY };
            return (
              <View key={index} style={styles.signal}>
                <Icon aria-hidden size={38} strokeWidth={1.2} color={color} />
                <View style={styles.signalText}>
                  <Text selectable style={[styles.text, styles.bold, { color: TEXT.QUATERNARY }]}>
                    {event}
                  </Text>
                  <CardText>{description}</CardText>
                </View>
              </View>
            );
          })}
        </TaiSuiSection>
      </View>
    </BaziCard>
  );
}

/**
 * The title stands above the tinted box, and the children are spaced inside it by the gap of 16,
 * so signal rows need no margins of their own.
 */
function TaiSuiSection({ title, children }: { title: string; children: ReactNode }) {
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.section}>
      <Text selectable style={[styles.text, styles.bold, { color: TEXT.QUATERNARY }]}>
        {title}
      </Text>
      <View style={styles.card}>{children}</View>
    </View>
  );
}

/**
 * The box has fixed light colours, while its text colours come from the theme. The signal text has
 * flex 1, so a long description wraps beside the icon.
 */
const styles = StyleSheet.create({
  sections: { gap: 16 },
  section: { gap: 8 },
  card: {
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#fef3c7',
    backgroundColor: '#fffbeb',
    padding: 12,
    gap: 16,
  },
  natal: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 48, height: 48 },
  signal: { flexDirection: 'row', gap: 12 },
  signalText: { flex: 1 },
  text: { fontSize: 14, lineHeight: 22, flexShrink: 1 },
  bold: { fontWeight: '600' },
});
