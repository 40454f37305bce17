/*
 * Renders the ten cards with charts worked out by the real back end code, in every language of the
 * app. Profiles are built from a year alone, so the runs are repeatable and still vary in date,
 * hour and gender. One test looks for warnings, two look for markup that reaches the screen as
 * plain asterisks, and the last follows one card through changes of its data.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { basicInfoOf } from '../../../backend/chart/basicInfo';
import { readChart } from '../../../backend/chart/chart';
import { sayIn } from '../../../backend/chart/words';
import { newProfile } from '../../../backend/profiles';
import { loadTranslation } from '@/i18n/i18n';
import { LanguageEnum, mapSupportedLangsToLocale } from '@/i18n/languages';
import { createLookup } from '@/i18n/textLookup';
import type { Profile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import AiGeJu from './AiGeJu';
import AiRiZhuLevel from './AiRiZhuLevel';
import AiRiZhuStrength from './AiRiZhuStrength';
import AiShengXiao from './AiShengXiao';
import AiShenSha from './AiShenSha';
import AiShiShen from './AiShiShen';
import AiSiZhuRelations from './AiSiZhuRelations';
import AiTiaoHou from './AiTiaoHou';
import AiWuXing from './AiWuXing';
import AiYinYang from './AiYinYang';

// Jest lifts this call above the imports, so the factory has to fetch its modules itself.
jest.mock('@/rich-text/MarkdownCustom', () => {
  const { Text } = jest.requireActual<typeof import('react-native')>('react-native');
  const { TextEnum } = jest.requireActual<typeof import('@/rich-text/textStyles')>('@/rich-text/textStyles');
  // Takes the bold marks away as real rendering would. Asterisks that still show up in a test
  // therefore belong to a text that did not pass through the markdown component.
  const withoutMarks = ({ children }: { children: string }) => <Text>{children.replaceAll('**', '')}</Text>;
  return { __esModule: true, default: withoutMarks, TextEnum };
});

const CARDS = [
  ...[AiGeJu, AiWuXing, AiShiShen, AiShenSha, AiRiZhuStrength],
  ...[AiYinYang, AiShengXiao, AiRiZhuLevel, AiTiaoHou, AiSiZhuRelations],
];

/**
 * Derives everything from the year: 1951 gives 20 August at 7:10 and gender 1. The day never
 * exceeds 28, so the date exists in every month.
 */
function profileBornIn(year: number, locale: string): Profile {
  // Every third year has no hour of birth, so the cards are also drawn for charts without one. Of
  // the years from 1950 to 1961 these are 1950, 1953, 1956 and 1959.
  const time = year % 3 === 0 ? {} : { hour: year % 24, minute: 10 };
  const solarTime = { year, month: 1 + (year % 12), day: 1 + (year % 28), ...time };
  const data = newProfile.parse({ nickname: 'Lan', gender: year % 2, solarTime, location: 'Shanghai' });
  const chart = readChart(data);
  return { id: 'lan', ...data, zodiac: chart.zodiac, basicInfo: basicInfoOf(chart, sayIn(locale)) };
}

test.each(Object.values(LanguageEnum))('every card has all its texts in "%s"', async (language) => {
  await loadTranslation(language);
  // Must be in place before the first render, or early warnings would be missed.
  const complain = jest.spyOn(console, 'warn').mockImplementation();
  const showTip = jest.fn();
  // Twelve years in a row give each month once.
  for (let year = 1950; year < 1962; year++) {
    const data = profileBornIn(year, mapSupportedLangsToLocale[language]);
    render(
      <PhoneScreen language={language} getTranslation={createLookup(language)}>
        {CARDS.map((Card, index) => (
          <Card key={index} data={data} onChangeTipProps={showTip} />
        ))}
      </PhoneScreen>,
    );
    // Each year mounts the cards afresh, so that no state is carried over from the person before.
    screen.unmount();
  }
  // Compares the calls themselves, so that a failure prints the warnings.
  expect(complain.mock.calls).toEqual([]);
});

test.each(Object.values(LanguageEnum))('no guide shows marks of its markup in "%s"', async (language) => {
  await loadTranslation(language);
  for (const Card of CARDS) {
    render(
      <PhoneScreen language={language} getTranslation={createLookup(language)}>
        <Card data={profileBornIn(1984, mapSupportedLangsToLocale[language])} onChangeTipProps={jest.fn()} />
      </PhoneScreen>,
    );
    // The guide is taken to be the second button. A card with fewer buttons is checked as it
    // stands.
    const [, guide] = screen.queryAllByRole('button');
    if (guide) fireEvent.press(guide);
    expect(screen.queryAllByText(/\*\*/).length).toBe(0);
    screen.unmount();
  }
});

test('no word of the server on the day pillar shows the marks of its markup', () => {
  const data = profileBornIn(1984, 'en');
  // Puts bold marks into two texts of the section, whatever the back end wrote there.
  const section = {
    ...data.basicInfo!.日柱等级信息,
    干支关系T: '**Water** feeds',
    类象T: 'A **great** river',
  };
  const profile = { ...data, basicInfo: { ...data.basicInfo, 日柱等级信息: section } } as Profile;
  render(<AiRiZhuLevel data={profile} onChangeTipProps={jest.fn()} />, { wrapper: PhoneScreen });
  // Throws when the exact text is not found, so it is a check in itself.
  screen.getByText('Water feeds');
  screen.getByText('A great river');
});

// The same card stays mounted throughout. It must keep the last strength while the id is
// unchanged, and drop it when the id becomes another.
test('the strength outlives a record without it, but not the person', () => {
  const data = profileBornIn(1984, 'en');
  const card = (profile: Profile) => (
    <PhoneScreen>
      <AiRiZhuStrength data={profile} onChangeTipProps={jest.fn()} />
    </PhoneScreen>
  );
  // Should the chart have no strength, the pattern looks for a word that is not on the card, and
  // the test fails instead of passing on an empty match.
  const level = new RegExp(data.basicInfo?.日主强弱?.日主强弱 ?? 'none');
  const withoutSection = { ...data, basicInfo: undefined };
  render(card(data));
  screen.rerender(card(withoutSection));
  screen.getByText(level);
  screen.rerender(card({ ...withoutSection, id: 'bo' }));
  expect(screen.queryByText(level)).toBeNull();
});
