import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { getBaziDisplayText } from '@/bazi/pillars';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import type { Profile } from '../types';
import { animalText, genderText } from './profileTexts';

interface ContainerViewProps {
  item: Profile;
  birthTime: string;
  /** Texts stand under each other and wrap: for narrow windows. */
  isStacked?: boolean;
}

/** What a row shows of a profile: who it is, the pillars, the animal. */
export function ContainerView({ item, birthTime, isStacked = false }: ContainerViewProps) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const lines = isStacked ? undefined : 1;
  const secondary = [styles.small, { color: colors.TEXT.SECONDARY }];
  const birthLabel = t('main:birthTime');
  return (
    <View style={[styles.row, isStacked && styles.tightRow]}>
      <View style={styles.texts}>
        <View style={isStacked ? styles.nameColumn : styles.nameLine}>
          <Text {...CAPPED} numberOfLines={lines} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
            {item.nickname}
          </Text>
          <View style={styles.facts}>
            <Text {...CAPPED} style={secondary}>
              {genderText(item, t)}
            </Text>
            {item.isDefault && (
              <View style={[styles.badge, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
                <Text {...CAPPED} style={[styles.badgeText, { color: colors.TEXT.QUATERNARY }]}>
                  {t('main:self')}
                </Text>
              </View>
            )}
          </View>
        </View>
        <View style={[styles.birthLine, birthLabel.endsWith(' ') && styles.blank]}>
          <Text {...CAPPED} style={secondary}>
            {birthLabel.trim()}
          </Text>
          <Text {...CAPPED} numberOfLines={lines} style={secondary}>
            {birthTime}
          </Text>
        </View>
      </View>
      <BaziDisplay bazi={getBaziDisplayText(item)} />
      <Image source={getZodiacIconSource(item.zodiac)} alt={animalText(item, t)} style={styles.zodiac} />
    </View>
  );
}

/** The pillars side by side, each with its stem above its branch. */
export function BaziDisplay({ bazi }: { bazi: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.pillars}>
      {bazi.match(/..?/gu)?.map((pillar, index) => (
        <Text key={index} {...CAPPED} style={[styles.pillar, { color: colors.TEXT.PRIMARY }]}>
          {[...pillar].join('\n')}
        </Text>
      ))}
    </View>
  );
}

/** Rows have a fixed height, so that texts may grow only a little. */
export const CAPPED = { maxFontSizeMultiplier: 1.1 } as const;

const ZODIAC = 40;

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  tightRow: { gap: 8 },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  nameColumn: { alignItems: 'flex-start' },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '500' },
  // Where the two have no room side by side, the date goes below in one piece.
  birthLine: { flexDirection: 'row', flexWrap: 'wrap' },
  // A full-width colon brings its own.
  blank: { columnGap: 4 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  small: { fontSize: 12, lineHeight: 16 },
  badge: { paddingHorizontal: 6, borderRadius: 8 },
  badgeText: { fontSize: 11, lineHeight: 16 },
  pillars: { flexDirection: 'row' },
  pillar: { width: 16, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  zodiac: { width: ZODIAC, height: ZODIAC, borderRadius: ZODIAC / 2 },
});
