/*
 * Draws luck as up to five strips, from decades through years, months and days to two-hour slots.
 * The choice isn't kept here: the selected entries come in as props, and a press goes out through
 * onSelect with the name of its level and the entry. The strips for decades and years are there
 * from the start, while each one below needs a filled list and a choice on the level above. Cells
 * are put together from Line and Pillar, which adapt their text and colours to the reader's
 * language and the pillar's elements.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  getColorForWuXing,
  getTenGodAbbreviation,
  getWuXingFromDiZhi,
  getWuXingFromTiangan,
} from '@/bazi/Bazi';
import type {
  DaYunPeriod,
  LiuRiPeriod,
  LiuShiPeriod,
  LiuYuePeriod,
  LuckPillarInfo,
  StartYunTime,
} from '@/bazi/utils';
import { useChineseLanguage } from '@/i18n/useChineseLanguage';
import { useTranslation } from '@/i18n/useTranslation';
import { PRIMARY } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import { BaziLuckPillarsTable } from './BaziLuckPillarsTable';
import { isSameDay, isSameMonth, isSameSlot, type LuckEntry } from './luckChoice';
import type { LuckSelection } from './luckSelection';

interface BaziLuckPillarsProps extends LuckSelection {
  /**
   * Takes the level and its entry as two arguments, such as 'liuYue' and a month.
   */
  onSelect: (...entry: LuckEntry) => void;
  /**
   * The selected decade has to be an object out of this very list, because it is looked up by
   * identity. An equal copy isn't found, and the first decade is marked instead.
   */
  daYunLiuNianList: readonly DaYunPeriod[];
  liuYueList: readonly LiuYuePeriod[];
  liuRiList: readonly LiuRiPeriod[];
  liuShiList: readonly LiuShiPeriod[];
  startYunTime?: StartYunTime;
}

/** Luck from the decade down to the two hours, a strip for each level that can be chosen. */
export function BaziLuckPillars({
  onSelect,
  daYunLiuNianList,
  liuYueList,
  liuRiList,
  liuShiList,
  startYunTime,
  selectedDaYun,
  selectedLiuNian,
  selectedLiuYue,
  selectedLiuRi,
  selectedLiuShi,
}: BaziLuckPillarsProps) {
  const { getTranslation, language } = useTranslation();
  const { isChinese } = useChineseLanguage();
  const { TABLE } = useTheme().colors;
  const title = (level: string) => getTranslation(`dashboard:fortuneYear.${level}`);
  // The years have no list prop of their own but come with the chosen decade. Without one the
  // strip is drawn empty.
  const years = selectedDaYun?.fortunes ?? [];
  const [first] = daYunLiuNianList;
  // A first decade with fewer than ten years, or a start later than year 0, means that minor luck
  // comes first. Eight years give true; ten years with a start year of 0 give false. An empty list
  // counts as ten, so that the start time alone decides. When true, the first cell shows a label
  // in place of a pillar.
  const beginsWithMinorLuck = (first?.fortunes.length ?? 10) < 10 || (startYunTime?.year ?? 0) > 0;

  // Years are matched by their number, and months, days and hours by their own comparisons, not by
  // identity. A choice is therefore still found when its list has been built anew with equal
  // entries.
  return (
    <View>
      <BaziLuckPillarsTable
        titleKey={title('daYun')}
        barWrapper={styles.firstRow}
        selectedIndex={Math.max(0, selectedDaYun ? daYunLiuNianList.indexOf(selectedDaYun) : 0)}
        onItemSelect={pick(daYunLiuNianList, (decade) => onSelect('daYun', decade))}
        list={daYunLiuNianList.map((decade, index) => (
          <>
            <Line>{decade.startYear}</Line>
            <Line>{`${decade.startAge}${title('yearsOld')}`}</Line>
            {index === 0 && beginsWithMinorLuck ? (
              <Text style={[styles.minorLuck, language === 'en' && styles.minorLuckInEnglish]}>
                {title('xiaoYun')}
              </Text>
            ) : (
              // The first decade of a luck that begins at birth is set apart by plain colours.
              <Pillar pillar={decade} color={index === 0 ? TABLE.TEXT.PRIMARY : undefined} />
            )}
          </>
        ))}
      />
      <BaziLuckPillarsTable
        titleKey={title('liuNian')}
        within={selectedDaYun}
        {...marked(years.findIndex(({ liunian }) => liunian.year === selectedLiuNian?.liunian.year))}
        onItemSelect={pick(years, (year) => onSelect('liuNian', year))}
        list={years.map(({ liunian, sixtyCycle }) => (
          <>
            <Line>{liunian.year}</Line>
            <Pillar pillar={liunian} />
            {isChinese && <Line isQuiet>{sixtyCycle}</Line>}
          </>
        ))}
      />
      {liuYueList.length > 0 && selectedLiuNian && (
        <BaziLuckPillarsTable
          titleKey={title('liuYue')}
          within={selectedLiuNian}
          {...marked(liuYueList.findIndex((month) => isSameMonth(month, selectedLiuYue)))}
          onItemSelect={pick(liuYueList, (month) => onSelect('liuYue', month))}
          list={liuYueList.map((month) => (
            <>
              {language !== 'en' && <Line>{getTranslation(`dashboard:jieqi.${month.termName}`)}</Line>}
              <Line>{`${month.termStartMonth}/${month.termStartDay}`}</Line>
              <Pillar pillar={month} />
            </>
          ))}
        />
      )}
      {liuRiList.length > 0 && selectedLiuYue && (
        <BaziLuckPillarsTable
          titleKey={title('liuRi')}
          within={selectedLiuYue}
          {...marked(liuRiList.findIndex((day) => isSameDay(day, selectedLiuRi)))}
          onItemSelect={pick(liuRiList, (day) => onSelect('liuRi', day))}
          list={liuRiList.map((day) => (
            <>
              {isChinese && (
                <>
                  <Line>{getTranslation(`almanac_calendar:terms.lunarMonths.${day.lunarMonthName}`)}</Line>
                  <Line>{day.lunarDayName}</Line>
                </>
              )}
              <Line>{`${day.solarMonth}/${day.solarDay}`}</Line>
              <Pillar pillar={day} />
            </>
          ))}
        />
      )}
      {liuShiList.length > 0 && selectedLiuRi && (
        <BaziLuckPillarsTable
          titleKey={title('liuShi')}
          within={selectedLiuRi}
          {...marked(liuShiList.findIndex((hours) => isSameSlot(hours, selectedLiuShi)))}
          onItemSelect={pick(liuShiList, (hours) => onSelect('liuShi', hours))}
          list={liuShiList.map((hours) => (
            <>
              <Line>{hours.start}</Line>
              <Pillar pillar={hours} />
            </>
          ))}
        />
      )}
    </View>
  );
}

/** Without a choice the strip goes back to its beginning. */
const marked = (index: number) => (index < 0 ? { scrollIndex: 0 } : { selectedIndex: index });

/**
 * Turns the index that a strip reports into the entry behind it, so each strip can pass its own
 * list and level. The comma in <Entry,> keeps TSX from reading the type parameter as a tag.
 */
const pick =
  <Entry,>(list: readonly Entry[], select: (entry: Entry) => void) =>
  (index: number) => {
    // An index outside the list gives undefined and selects nothing.
    const entry = list[index];
    if (entry !== undefined) select(entry);
  };

function Line({ children, isQuiet = false }: { children: ReactNode; isQuiet?: boolean }) {
  const { TABLE } = useTheme().colors;
  // QUIET is declared further down, which works because it is read only when a line is drawn,
  // after the whole module has run.
  return <Text style={[styles.line, { color: isQuiet ? QUIET : TABLE.TEXT.PRIMARY }]}>{children}</Text>;
}

/** Chinese readers see the characters with the short names of their ten gods; others see translations. */
function Pillar({ pillar, color }: { pillar: LuckPillarInfo; color?: string }) {
  // The stem has a single ten god, the branch a list of them, of which only the first is shown.
  // With an empty list that is undefined, and Character leaves the small name out.
  const { tiangan, dizhi, heavenStemTenStar, earthBranchTenStar } = pillar;
  // A colour that is passed in covers both characters; without one each takes the colour of its
  // own element, so the two may differ.
  return (
    <View style={styles.pillar}>
      <Character
        name={tiangan}
        table="tiangan"
        color={color ?? getColorForWuXing(getWuXingFromTiangan(tiangan))}
        tenGod={heavenStemTenStar}
      />
      <Character
        name={dizhi}
        table="dizhi"
        color={color ?? getColorForWuXing(getWuXingFromDiZhi(dizhi))}
        tenGod={earthBranchTenStar[0]}
      />
    </View>
  );
}

interface CharacterProps {
  name: string;
  /**
   * The part of the translation key that tells stems from branches: 'dizhi' leads to
   * global:bazi.dizhi followed by the name.
   */
  table: string;
  color?: string;
  tenGod?: string;
}

function Character({ name, table, color, tenGod }: CharacterProps) {
  const { getTranslation } = useTranslation();
  const { isChinese } = useChineseLanguage();
  // The name itself is the last part of the translation key, so it has to stay the Chinese
  // character even for readers who see a translation. The ten god is shortened first, and that
  // short form is looked up in turn.
  return (
    <View style={styles.character}>
      <Text style={[styles.name, { color }]}>
        {isChinese ? name : getTranslation(`global:bazi.${table}.${name}`)}
      </Text>
      {isChinese && tenGod && (
        <Text style={styles.tenGod}>
          {getTranslation(`global:bazi.shishen_character.${getTenGodAbbreviation(tenGod)}`)}
        </Text>
      )}
    </View>
  );
}

const QUIET = '#777777';

/**
 * Later styles win, so the English label takes size 14 but keeps the line height of 24 and the
 * width of 40 from minorLuck. In `character` the small ten god is aligned to the bottom of the
 * larger name, not to its middle.
 */
const styles = StyleSheet.create({
  firstRow: { borderTopWidth: 1 },
  line: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
  minorLuck: { width: 40, marginTop: 4, fontSize: 16, lineHeight: 24, textAlign: 'center', color: PRIMARY },
  minorLuckInEnglish: { fontSize: 14 },
  pillar: { marginTop: 4, alignItems: 'center' },
  character: { flexDirection: 'row', alignItems: 'flex-end', gap: 1 },
  name: { fontSize: 18, lineHeight: 24, textAlign: 'center' },
  tenGod: { fontSize: 10, lineHeight: 18, color: QUIET },
});
