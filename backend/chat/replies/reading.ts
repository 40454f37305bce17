// What an agent knows about the person a conversation is about, with the words of the reader's language.
import { Datetime, HeavenStem, SixtyCycleTime, type SixtyCycle } from '../../../src/bazi/rules';
import { basicInfoOf } from '../../chart/basicInfo';
import { readChart, type BirthData } from '../../chart/chart';
import {
  englishElement,
  englishList,
  englishTerm,
  ja,
  ko,
  nameOfCycle,
  nameOfStem,
  sayIn,
  STEM_WORDS,
  TEN_GOD_SENSES,
  vi,
} from '../../chart/words';

export type Person = BirthData & { id: string; userId: string; nickname: string; isDefault: boolean };

export function pillarOfDay(time: number): SixtyCycle {
  const date = new Date(time);
  const [year, month, day] = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  return SixtyCycleTime.fromDatetime({
    datetime: new Datetime({ year, month, day, hour: 12 }),
  }).getSixtyCycles()[2];
}

export type Reading = ReturnType<typeof readPerson>;

export function readPerson(person: Person, locale: string | undefined) {
  const say = sayIn(locale, person.nickname);
  const chart = readChart(person);
  const info = basicInfoOf(chart, say);
  const stem = chart.me.getName();
  const words = STEM_WORDS[stem]!; // there is one for each of the ten

  const element = (name: string) => say(name, englishElement(name), ja(name), ko(name), vi(name));
  const elements = (names: readonly string[]) =>
    say(
      names.join('、'),
      englishList(names),
      names.map(ja).join('・'),
      names.map(ko).join(', '),
      names.map(vi).join(', '),
    );

  /** What a stem means to this person, as one of the ten gods. */
  const dayMasterSees = (other: string) => {
    const god = chart.me.getTenGod(HeavenStem.fromName(other));
    return {
      god,
      godName: say(god, englishTerm(god), ja(god), ko(god), vi(god)),
      sense: say(...TEN_GOD_SENSES[god]!), // there is one for each of the ten
    };
  };
  const dayAt = (time: number) => {
    const name = pillarOfDay(time).getName();
    return { name: nameOfCycle(name, say), ...dayMasterSees(name.charAt(0)) };
  };

  const advice = info.喜用神分析.综合推荐;
  return {
    ...{ person, say, info, stem, element, elements, dayMasterSees, dayAt },
    nameOfStem: (name: string) => nameOfStem(name, say),
    nameOfCycle: (name: string) => nameOfCycle(name, say),
    /** The day master as a picture, and what people like it are like. */
    image: say(...words.image),
    nature: say(...words.nature),
    verse: say(...words.poem).replace(/^/gm, '> '),
    good: advice.喜用五行,
    bad: advice.忌用五行,
    shares: info.五行情况分析['五行能量分布-百分比'],
  };
}
