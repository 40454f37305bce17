/*
 * Supplies the two rows of the pillar table that show characters: stems with their ten god, and
 * branches with their hidden stems. Both hand PillarRow a renderCell function, which looks up the
 * pillar by key in the profile and draws it with Character. Pressing a ten god opens a tip through
 * useTermTip, which is given the onChangeTipProps passed down from the table. Colours and icons
 * follow from the element of each character.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { useChineseLanguage } from '@/i18n/useChineseLanguage';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { breaksToBlanks, withoutFirstBreak } from '../cards/termTexts';
import { WuXingIcon } from '../cards/WuXingIcon';
import { useTermTip } from '../termTip';
import { pairHiddenStems, type HiddenStem as HiddenStemProps } from './hiddenStems';
import { PillarLabel, PillarRow, type PillarRowProps } from './PillarRow';

/** The stems, with what each is to the day master. */
export function TianGan({ data, onChangeTipProps }: PillarRowProps) {
  const { getTranslation } = useTranslation();
  // Taken here and not in renderCell, because that is a plain callback in which hooks may not be
  // called.
  const showTermTip = useTermTip(onChangeTipProps);
  return (
    <PillarRow
      data={data}
      onChangeTipProps={onChangeTipProps}
      title="dashboard:type.tiangan"
      wiki={[WikiContentType.TIANGAN, '天干介绍']}
      renderCell={(key) => {
        // The empty object keeps the destructuring from throwing when the profile lacks this
        // pillar; stem and ten god are then undefined and the cell stays empty.
        const { 天干: stem, 天干十神: tenGod } = data.basicInfo?.八字各柱信息?.[key] ?? {};
        // The ten god's Chinese name serves three times: in the key of the tip's title, as the
        // term for the wiki, and in the key of the label.
        return (
          <>
            <Character table="tiangan" name={stem} element={getWuXingFromTiangan(stem)} />
            {tenGod && (
              <PillarLabel
                onPress={() =>
                  showTermTip(
                    withoutFirstBreak(getTranslation(`global:bazi.tips.shishen.${tenGod}.title`)),
                    WikiContentType.SHISHEN,
                    tenGod,
                  )
                }
              >
                {getTranslation(`global:bazi.shishen.${tenGod}`)}
              </PillarLabel>
            )}
          </>
        );
      }}
    />
  );
}

/** The branches, with the stems that each hides. */
export function DiZhi({ data, onChangeTipProps }: PillarRowProps) {
  return (
    <PillarRow
      data={data}
      onChangeTipProps={onChangeTipProps}
      title="dashboard:type.dizhi"
      wiki={[WikiContentType.DIZHI, '地支介绍']}
      isShaded
      renderCell={(key) => {
        // May be undefined, in which case Character draws nothing and pairHiddenStems is given two
        // undefined lists.
        const pillar = data.basicInfo?.八字各柱信息?.[key];
        return (
          <>
            <Character table="dizhi" name={pillar?.地支} element={getWuXingFromDiZhi(pillar?.地支)} />
            {pairHiddenStems(pillar?.地支藏干, pillar?.地支十神).map((hidden, index) => (
              <HiddenStem key={index} {...hidden} onChangeTipProps={onChangeTipProps} />
            ))}
          </>
        );
      }}
    />
  );
}

/** Beside its icon in Chinese; elsewhere its reading needs the width. */
function Character({ table, name, element }: { table: string; name?: string; element?: string }) {
  const { getTranslation } = useTranslation();
  const { isChinese } = useChineseLanguage();
  // Stands after the hooks, so that they run in the same order whether or not there is a name, and
  // before the translation, whose key would otherwise end in "undefined".
  if (!name) return null;
  const color = getColorForWuXing(element);
  // A translation may hold the character and its reading on two lines: "甲\nJia" gives 甲 and Jia.
  // With a single line the reading is undefined and its Text is left out; a third line would be
  // ignored.
  const [character, reading] = getTranslation(`global:bazi.${table}.${name}`).split('\n');
  return (
    <View style={[styles.character, isChinese && styles.sideBySide]}>
      <Text style={[styles.name, { color }]}>{character}</Text>
      {reading && <Text style={[styles.reading, { color }]}>{reading}</Text>}
      <WuXingIcon element={element} size={16} color={color} />
    </View>
  );
}

function HiddenStem({
  stem,
  tenGod,
  onChangeTipProps,
}: HiddenStemProps & Pick<PillarRowProps, 'onChangeTipProps'>) {
  const { getTranslation } = useTranslation();
  const { isChinese } = useChineseLanguage();
  const showTermTip = useTermTip(onChangeTipProps);
  // Unlike the stems' row, which has a separate title for its tip, this one text is both label and
  // tip title; only the tip has it passed through withoutFirstBreak.
  const name = getTranslation(`global:bazi.shishen.${tenGod}`);
  // The stem can be missing, and then the ten god stands alone. Its colour comes from the stem's
  // own element, not from that of the branch above.
  return (
    <View style={[styles.hidden, isChinese && styles.sideBySide]}>
      {stem && (
        <Text style={[styles.hiddenStem, { color: getColorForWuXing(getWuXingFromTiangan(stem)) }]}>
          {breaksToBlanks(getTranslation(`global:bazi.tiangan.${stem}`))}
        </Text>
      )}
      <PillarLabel onPress={() => showTermTip(withoutFirstBreak(name), WikiContentType.SHISHEN, tenGod)}>
        {name}
      </PillarLabel>
    </View>
  );
}

/**
 * sideBySide is laid over character or hidden and turns their column into a row. Their alignItems
 * stays in force, so it centres across in a column but vertically in a row.
 */
const styles = StyleSheet.create({
  character: { alignItems: 'center' },
  sideBySide: { flexDirection: 'row', gap: 2 },
  name: { fontSize: 20, lineHeight: 28, fontWeight: '600', textAlign: 'center' },
  // A syllable as large as its character wouldn't fit its column.
  reading: { fontSize: 14, lineHeight: 20, fontWeight: '600', textAlign: 'center' },
  hidden: { alignItems: 'center' },
  hiddenStem: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
