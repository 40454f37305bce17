/*
 * Checks the composer's rules without drawing anything: sharing the height, when sending is off,
 * how a chip joins the text, which start questions are offered, and how the text holder notifies
 * its listeners.
 */
import { heightBudget } from './heightBudget';
import { isSendDisabled, messageWithChip, speechLanguage } from './sending';
import { pickPrompts, startPromptsOf } from './startPrompts';
import { TextHolder } from './TextHolder';

/**
 * The simplest composer; each row below changes only what it is about.
 */
const plain = { isEditing: false, hasReference: false, hasPrelude: false, preludeHeight: 0 };

// A negative or infinite limit counts as none, and 400.7 is cut to 400. With a prelude, both parts
// share 300: 80 leaves 220 for the field, while 900 is capped at 254 and leaves 46. A reference
// gets room only when a limit is given.
test.each([
  [{}, { box: 310, prelude: 0, field: 268, fieldAtLeast: 38 }],
  [{ maxHeight: -1 }, { whole: undefined, box: 310 }],
  [{ maxHeight: Infinity }, { whole: undefined, box: 310 }],
  [{ maxHeight: 400.7 }, { whole: 400, box: 310, field: 268 }],
  [
    { maxHeight: 400, hasPrelude: true, preludeHeight: 80 },
    { prelude: 254, field: 220, fieldAtLeast: 30 },
  ],
  [
    { hasPrelude: true, preludeHeight: 900 },
    { prelude: 254, field: 46 },
  ],
  [
    { maxHeight: 400, isEditing: true, hasReference: true },
    { box: 252, field: 156, reference: 64 },
  ],
  [
    { maxHeight: 300, isEditing: true },
    { box: 216, reference: undefined },
  ],
  [
    { isEditing: true, hasReference: true },
    { box: 310, reference: undefined },
  ],
  [{ maxHeight: 90 }, { box: 58, field: 38 }],
])('the composer with %j shares its height', (given, expected) => {
  // Compares just the measures named in the row.
  expect(heightBudget({ ...plain, ...given })).toMatchObject(expected);
});

/**
 * Nothing typed and nothing chosen, so sending is off until a row adds something.
 */
const idle = {
  text: '',
  isInputDisabled: false,
  isEditing: false,
  originalText: '',
  isSubmittingEdit: false,
  profileCount: 0,
};

// A profile alone may be sent, but not in an edit: there only a changed text counts, and ' a ' is
// no change from 'a'.
test.each([
  [{}, true],
  [{ text: ' \n' }, true],
  [{ text: 'a' }, false],
  [{ profileCount: 1 }, false],
  [{ text: 'a', isInputDisabled: true }, true],
  [{ text: ' a ', originalText: 'a', isEditing: true }, true],
  [{ text: 'b', originalText: 'a', isEditing: true }, false],
  [{ text: 'b', originalText: 'a', isEditing: true, isSubmittingEdit: true }, true],
  [{ originalText: 'a', isEditing: true, profileCount: 1 }, true],
])('%j: sending is off: %s', (given, expected) => {
  expect(isSendDisabled({ ...idle, ...given })).toBe(expected);
});

// Both parts are trimmed and joined by a line break. The chip has only an English label, so in
// 'vi' it is left out and not replaced by the English one.
test('a chip goes before the text, in the language of the app alone', () => {
  const chip = { id: 's', label: { en: ' Pick a day ' } };
  expect(messageWithChip(chip, ' abc ', 'en')).toBe('Pick a day\nabc');
  expect(messageWithChip(chip, 'abc', 'vi')).toBe('abc');
  expect(messageWithChip(undefined, '', 'en')).toBe('');
  expect([speechLanguage('zh_tw'), speechLanguage('en')]).toEqual(['zh-TW', 'en-US']);
});

// Blank prompts are dropped. An ordinary agent that isn't known yields none, while a dedicated one
// can fall back on the given texts, unless that text is blank too.
test('an empty chat offers three questions at most, and each dedicated agent one', () => {
  const texts = { birthTime: 'Begin', elements: 'Find' };
  const prompts = (id: string, ...startPrompts: string[]) => startPromptsOf(id, { id, startPrompts }, texts);
  expect(prompts('quilmar', 'a', ' ', 'b')).toEqual(['a', 'b']);
  expect(startPromptsOf('quilmar', undefined, texts)).toEqual([]);
  expect(prompts('quilmar-time', 'a')).toEqual(['Begin']);
  expect(startPromptsOf('quilmar-time', undefined, { ...texts, birthTime: ' ' })).toEqual([]);
  expect(prompts('quilmar-wuxing', ' ', 'a', 'b')).toEqual(['a']);
  expect(prompts('quilmar-wuxing', ' ')).toEqual(['Find']);

  expect(pickPrompts(['a', 'b', 'c'])).toEqual(['a', 'b', 'c']);
  // With 0.99 the last of those left is taken each time: e of five, d of four, c of three.
  expect(pickPrompts(['a', 'b', 'c', 'd', 'e'], () => 0.99)).toEqual(['e', 'd', 'c']);
  // Real chance here, so only the count and the absence of repeats can be checked.
  expect(new Set(pickPrompts(['a', 'b', 'c', 'd', 'e'])).size).toBe(3);
});

// The second 'a' is no change, 'b' is heard, and 'c' comes after leaving, so one entry remains.
test('everybody hears of a new text, and nobody of the same one', () => {
  const holder = new TextHolder('a');
  const heard: string[] = [];
  const leave = holder.subscribe(() => heard.push(holder.current));
  holder.current = 'a';
  holder.current = 'b';
  leave();
  holder.current = 'c';
  expect(heard).toEqual(['b']);
});
