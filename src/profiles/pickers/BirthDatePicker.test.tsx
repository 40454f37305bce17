import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { createRef, useEffect, useState } from 'react';
import { createLookup } from '@/i18n/textLookup';
import { backButton } from '@/platform/backButton';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppModalProvider } from '@/ui/overlay/AppModalProvider';
import type { BirthDateType, BirthDetails } from '../types';
import BirthDatePicker, { type BirthDatePickerHandle } from './BirthDatePicker';

const { default: nativeMethods } = jest.requireActual<{
  default: { measureInWindow(callback: (...place: number[]) => void): void };
}>('@react-native/jest-preset/jest/MockNativeMethods');
beforeEach(() => {
  jest.useFakeTimers();
  // The test renderer lays nothing out, and a popover stays closed without a place.
  jest.spyOn(nativeMethods, 'measureInWindow').mockImplementation((callback) => callback(20, 600, 52, 52));
});
afterEach(() => jest.useRealTimers());

const empty: BirthDetails = {
  solar: { formatedTime: '' },
  lunar: { formatedTime: '' },
  bazi: { formatedSolarTime: '' },
  nickname: 'Ada',
  gender: 0,
  location: '',
  sect: false,
  autoSummer: true,
  autoSouth: false,
};

const getTranslation = createLookup('en');
const picker = createRef<BirthDatePickerHandle>();
let form: { details: BirthDetails; type: BirthDateType };

function Form() {
  const [details, setDetails] = useState(empty);
  const [type, setType] = useState<BirthDateType>('solar');
  useEffect(() => {
    form = { details, type };
  });
  return (
    <BirthDatePicker
      ref={picker}
      details={details}
      onChangeDetails={setDetails}
      currentDateType={type}
      onUpdateDateType={setType}
    />
  );
}

const openForm = () =>
  render(
    <PhoneScreen getTranslation={getTranslation}>
      <AppModalProvider>
        <Form />
      </AppModalProvider>
    </PhoneScreen>,
  );

const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const openTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
const turn = (wheel: string, row: string) =>
  fireEvent.press(within(screen.getByRole('slider', { name: wheel })).getByText(row));

test('an empty form takes the date that the wheels start at, without a birth time', () => {
  openForm();
  press('Birth time');
  press('Confirm');
  expect(form.details).toEqual({
    ...empty,
    solar: { year: 1998, month: 7, day: 31, formatedTime: '1998-07-31 Unknown time' },
  });
  expect(screen.getByText('Gregorian 1998-07-31 Unknown time')).toBeTruthy();
});

test('lunar wheels keep to the year: a leap month goes with it, and a day with its month', () => {
  openForm();
  press('Birth time');
  openTab('Lunar');
  turn('Month', 'Leap M5');
  turn('Hour', '14');
  turn('Year', '1999');
  turn('Month', 'M12');
  press('Confirm');
  expect(form.type).toBe('lunar');
  expect(form.details.lunar).toEqual({
    year: 1999,
    month: 12,
    day: 29,
    hour: 14,
    minute: 0,
    formatedTime: '1999 M12 Day 29 14:00',
  });

  // What was only looked at isn't taken over.
  press('Birth time Lunar 1999 M12 Day 29 14:00');
  turn('Year', '2000');
  openTab('Gregorian');
  openTab('Lunar');
  expect(screen.getByRole('slider', { name: 'Year' })).toHaveAccessibilityValue({ text: '1999' });
});

test('a birth of long ago stands on the wheels', () => {
  openForm();
  act(() => picker.current?.updateSolarTime({ year: 1724, month: 2, day: 17 }));
  press('Birth time Gregorian 1724-02-17 Unknown time');
  expect(screen.getByRole('slider', { name: 'Year' })).toHaveAccessibilityValue({ text: '1724' });
});

test('pillars from elsewhere lead to their times in the sheet', () => {
  openForm();
  act(() => picker.current?.updateSizhuTime({ yearGanZhi: '戊寅', monthGanZhi: '己未', dayGanZhi: '己卯' }));
  expect(form.details.bazi).toEqual({
    ganzhiTime: { yearGanZhi: '戊寅', monthGanZhi: '己未', dayGanZhi: '己卯' },
    formatedSolarTime: '戊寅 己未 己卯 **',
  });
  act(() => picker.current?.openCalendarModal());
  openTab('Four Pillars');
  press('Confirm');
  // A double tap takes none of the times that it has found.
  press('Confirm');
  expect(form.details.bazi.solarTime).toBeUndefined();
  wait(700);
  turn('Please select the corresponding time', 'Gregorian: 1998-07-31 Birth time unknown');
  press('Confirm');
  expect(form.type).toBe('sizhu');
  expect(form.details.bazi.solarTime).toEqual({ year: 1998, month: 7, day: 31 });
  expect(screen.getByText('Four Pillars 戊寅 己未 己卯 **')).toBeTruthy();
  expect(screen.getByText('1998-07-31 Birth time unknown')).toBeTruthy();

  // The sheet was left on another tab.
  press('Birth time Four Pillars 戊寅 己未 己卯 ** 1998-07-31 Birth time unknown');
  openTab('Lunar');
  act(() => void backButton.press());
  // The time belongs to its pillars: others don't inherit it.
  act(() => picker.current?.updateSizhuTime({ yearGanZhi: '甲辰', monthGanZhi: '丙寅', dayGanZhi: '戊戌' }));
  expect(form.details.bazi.solarTime).toBeUndefined();
  act(() => picker.current?.openCalendarModal());
  expect(screen.getByRole('button', { name: 'Year 辰' })).toBeSelected();
});

test('pillars are entered one after the other, survive another tab, and must be complete and possible', () => {
  openForm();
  act(() => picker.current?.openCalendarModal());
  openTab('Four Pillars');
  press('Confirm');
  expect(screen.getByText('Please select complete Four Pillars information')).toBeTruthy();

  // Each choice leads to the next slot.
  press('Year 甲');
  for (const character of ['甲', '丑']) {
    fireEvent.press(screen.getByLabelText(character));
    wait(600);
  }
  openTab('Lunar');
  openTab('Four Pillars');
  expect(screen.getByRole('button', { name: 'Year 丑' })).toBeSelected();
  expect(screen.getByRole('button', { name: 'Month 乙' })).not.toBeSelected();

  press('Month 乙');
  for (const character of ['丙', '寅', '戊', '戌']) {
    fireEvent.press(screen.getByLabelText(character));
    wait(600);
  }
  fireEvent.press(screen.getByRole('checkbox', { name: 'Birth time unknown' }));
  // 甲 and 丑 never meet.
  press('Confirm');
  expect(screen.getByText('The selected Four Pillars is incorrect')).toBeTruthy();
});
