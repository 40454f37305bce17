import {
  chooseCharacter,
  isComplete,
  readPillars,
  slotAfter,
  toggleHour,
  writePillars,
  type PillarSlot,
} from './pillarChoice';

const chart = { yearGanZhi: '戊寅', monthGanZhi: '己未', dayGanZhi: '己卯', timeGanZhi: '辛未' };

test('the characters that stand there from the start are not chosen', () => {
  const empty = readPillars();
  expect(writePillars(empty)).toEqual({
    yearGanZhi: '甲子',
    monthGanZhi: '乙丑',
    dayGanZhi: '丙寅',
    timeGanZhi: '丁卯',
  });
  expect(isComplete(empty)).toBe(false);
  expect(isComplete(readPillars(chart))).toBe(true);
  expect(isComplete(readPillars({ ...chart, monthGanZhi: '己' }))).toBe(false);
});

test('what was entered survives being written down and read again', () => {
  const choice = chooseCharacter(readPillars(chart), 'dayZhi', '酉');
  expect(readPillars(writePillars(choice), choice.marks)).toEqual(choice);

  const started = chooseCharacter(readPillars(), 'yearGan', '庚');
  expect(readPillars(writePillars(started), started.marks)).toEqual(started);
});

test('a chart without its hour needs six characters, and an hour that was given up is chosen anew', () => {
  const hourless = toggleHour(readPillars(chart));
  expect(writePillars(hourless)).toEqual({ ...chart, timeGanZhi: undefined });
  expect(isComplete(hourless)).toBe(true);
  expect(readPillars(writePillars(hourless), hourless.marks)).toEqual(hourless);

  const again = toggleHour(hourless);
  expect(writePillars(again).timeGanZhi).toBe('丁卯');
  expect(isComplete(again)).toBe(false);
});

test('entering goes on from slot to slot until one is chosen already', () => {
  const road = (from: PillarSlot, choice = readPillars()) => {
    const slots = [from];
    let chosen = chooseCharacter(choice, from, '甲');
    for (let next = slotAfter(from, chosen); next; next = slotAfter(next, chosen)) {
      slots.push(next);
      chosen = chooseCharacter(chosen, next, '甲');
    }
    return slots.join(' ');
  };
  expect(road('yearGan')).toBe('yearGan yearZhi monthGan monthZhi dayGan dayZhi timeGan timeZhi');
  expect(road('dayZhi')).toBe('dayZhi timeGan timeZhi yearGan yearZhi monthGan monthZhi dayGan');
  expect(road('dayGan', toggleHour(readPillars()))).toBe('dayGan dayZhi');
});
