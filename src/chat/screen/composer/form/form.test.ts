// The form of a skill: what its slots hold, what the skill gets, and when it may go.
import type { Profile } from '@/profiles/types';
import type { InstructionComponent, Skill } from '../../../engine/types';
import { resolveInstructionDefaultProfile } from './defaultProfile';
import { buildInstructionData, hasMissingRequiredInstructionFields } from './instructionData';
import { InstructionForm, type GenerateContext } from './InstructionForm';
import { getInstructionRenderCount, getSlotTitle, initialSlotValues, pressOption } from './slots';

type Given = Partial<InstructionComponent>;
/**
 * The extras are spread last, so a test names only the settings it is about.
 */
const component = (type: InstructionComponent['type'], more: Given = {}): InstructionComponent => ({
  type,
  ...more,
});
const options = [{ value: 'a' }, { value: 'b' }, { value: 'c' }];
const mei = { id: 'p1', nickname: 'Mei', zodiac: '马' };
const jun = { id: 'p2', nickname: 'Jun' };

/**
 * The keys follow from field and position. The slots here are profileIds-0-slot-0,
 * profileIds-0-slot-1, style-1-slot-0 and TEXTINPUT-2-slot-0; the last one has no field, so its
 * type steps in. A new component before it would change the number in its key, and with it the
 * tests below.
 */
const skill: Skill = {
  id: 's1',
  type: 'INSTRUCTION',
  instruction: 'i1',
  title: { zh: '起名' },
  label: { en: 'Name a child' },
  components: [
    component('PROFILE_SELECTOR', { field: 'profileIds', maxItems: 2 }),
    component('OPTION', { field: 'style', options }),
    component('TEXTINPUT'),
  ],
};

// A maximum of 0 counts as not given, which leaves one slot. A minimum of 2.9 is cut to 2 and also
// serves as the missing maximum. A minimum of 3 outweighs a maximum of 2, and 8 is cut to the six
// that a field shows at most. An option has one slot even with a maximum of 4, as its choices
// share it.
test.each<[InstructionComponent, number]>([
  [component('TEXTINPUT'), 1],
  [component('FILE_SELECTOR', { maxItems: 0 }), 1],
  [component('FILE_SELECTOR', { minItems: 2.9 }), 2],
  [component('FILE_SELECTOR', { minItems: 3, maxItems: 2 }), 3],
  [component('IMAGE_SELECTOR', { minItems: 8 }), 6],
  [component('OPTION', { maxItems: 4 }), 1],
])('%j shows %s slots', (given, count) => {
  expect(getInstructionRenderCount(given)).toBe(count);
});

/**
 * The value is stored under x, so the component has to have x as its field. The table test adds
 * that to each row; without it the value would be looked up by type and index and not be found.
 */
const missing = (given: InstructionComponent, value: unknown) =>
  hasMissingRequiredInstructionFields({
    components: [given],
    componentValues: { x: value },
    getRenderCount: getInstructionRenderCount,
  });

// With a minimum of 2, one file is too few. With only a maximum of 2, the minimum stays 1 and the
// empty second place does no harm. Blank text counts as nothing. The options come as a plain list,
// which is counted in full although the field has one slot.
test.each<[InstructionComponent['type'], Given, unknown, boolean]>([
  ['TEXTINPUT', {}, '  ', true],
  ['TEXTINPUT', { optional: true }, null, false],
  ['TEXTINPUT', {}, 'a', false],
  ['FILE_SELECTOR', { minItems: 2 }, ['u', null], true],
  ['FILE_SELECTOR', { maxItems: 2 }, ['u', null], false],
  ['FILE_SELECTOR', { minItems: 8 }, ['u', 'u', 'u', 'u', 'u', 'u'], true],
  ['OPTION', {}, null, true],
  ['OPTION', {}, 'a', false],
  ['OPTION', { minItems: 2, maxItems: 3 }, ['a'], true],
  ['OPTION', { minItems: 2, maxItems: 3 }, ['a', 'b'], false],
])('%s %j with %j is incomplete: %s', (type, more, value, expected) => {
  expect(missing(component(type, { field: 'x', ...more }), value)).toBe(expected);
});

test('an option that takes several has room for so many; a single one always holds one', () => {
  const several = component('OPTION', { options, maxItems: 2 });
  const press = (chosen: string[], value: string | null) => pressOption(several, chosen, value);
  // With room for two: b joins a, c finds no room and changes nothing, a second press on a takes
  // it out, and a null press leaves the choice alone.
  expect([press(['a'], 'b'), press(['a', 'b'], 'c'), press(['a', 'b'], 'a'), press(['a'], null)]).toEqual([
    ['a', 'b'],
    ['a', 'b'],
    ['b'],
    ['a'],
  ]);
  // A single choice takes over whatever was pressed, so pressing the chosen one again doesn't
  // clear it.
  expect(pressOption(component('OPTION', { options }), 'a', 'a')).toBe('a');
});

test('a heading falls back on other languages and marks what is required', () => {
  const title = { 'zh-TW': '標題', en: 'Title' };
  // There is no Vietnamese or simplified Chinese text, and English comes before zh-TW in the order
  // of fallbacks.
  expect(getSlotTitle(component('OPTION', { title }), 'vi')).toBe('* Title');
  expect(getSlotTitle(component('OPTION', { title, optional: true }), 'zh_tw')).toBe('標題');
  // A lone space is found as a text, but trimming leaves nothing, and an empty heading gets no
  // star.
  expect(getSlotTitle(component('OPTION', { label: { ja: ' ' } }), 'en')).toBe('');
});

test('the form is about the chart in focus, else the own one, else whoever is at hand', () => {
  // The cast is needed because only the three fields that the resolver reads are filled in.
  const person = (id: string, nickname: string) => ({ id, nickname, zodiac: '龙' }) as Profile;
  const home = person('h', ' Mei ');
  const nobody = { homeProfile: undefined, selectedProfilesForChat: [] };
  const attached = { homeProfile: undefined, selectedProfilesForChat: [person('a', 'Jun')] };
  const resolve = resolveInstructionDefaultProfile;
  expect(resolve(nobody)).toBeUndefined();
  // The own chart wins over an attached one, and its name loses the spaces around it.
  expect(resolve({ ...attached, homeProfile: home })).toEqual({ id: 'h', nickname: 'Mei', zodiac: '龙' });
  // The focus comes with an id only, so the name is looked up among the attached profiles.
  expect(resolve({ ...attached, homeProfile: home, activeFocusProfileId: 'a' })).toMatchObject({
    nickname: 'Jun',
  });
  expect(resolve(attached)).toMatchObject({ id: 'a', nickname: 'Jun' });
  // The default chart goes before the attached one. Nobody at hand has the id d and no name was
  // given, so the placeholder stands in; Jun's name must not be lent to another chart.
  expect(resolve({ ...attached, defaultBaziProfileId: 'd' })).toMatchObject({ id: 'd', nickname: '+' });
  expect(resolve({ ...nobody, defaultBaziProfileId: 'd', defaultBaziProfileName: 'Li' })).toMatchObject({
    nickname: 'Li',
  });
});

/**
 * Opens the sample form with Mei as the person in question. The translation hands back its key, so
 * toasts can be compared without any language. Each call of generate may override parts of the
 * context.
 */
function openForm() {
  const form = new InstructionForm();
  const toasts: string[] = [];
  const generateInstruction = jest.fn<Promise<boolean>, [object]>().mockResolvedValue(true);
  const context: GenerateContext = {
    isDisabled: false,
    defaultProfile: mei,
    language: 'en',
    translate: (key) => key,
    toast: (text) => toasts.push(text),
    generateInstruction,
  };
  form.openInstructionForm(skill, mei);
  const generate = (more?: Partial<GenerateContext>) => form.generateInstructionNow({ ...context, ...more });
  return { form, toasts, generateInstruction, generate };
}

test('a complete form is handed in once, and goes when it was taken', async () => {
  const { form, toasts, generateInstruction, generate } = openForm();
  // Nothing has been typed yet, and the text field is required, so the form is refused with a
  // toast.
  await generate();
  expect(toasts).toEqual(['agent:agentchat.instructionIncompleteParameters']);
  form.setSlotValue('TEXTINPUT-2-slot-0', ' hi');
  await generate({ isDisabled: true });
  expect(generateInstruction).not.toHaveBeenCalled();

  // Both calls start before either is answered, and only one may reach the skill. The second
  // person is null because the default stands in for the first slot alone. The style is the first
  // option, set on opening, and the text keeps its leading space.
  await Promise.all([generate(), generate()]);
  expect(generateInstruction.mock.calls).toEqual([
    [
      {
        resourceId: 'i1',
        skillId: 's1',
        instructionData: { profileIds: ['p1', null], style: 'a', TEXTINPUT_2: ' hi' },
        profileName: 'Mei',
        displayName: 'Name a child',
      },
    ],
  ]);
  // The skill stays in the store while the form closes; only finishClosing clears it and the
  // values.
  expect(form.store.getState()).toMatchObject({ isOpen: false, isGenerating: false, skill });
  form.finishClosing();
  expect(form.store.getState()).toMatchObject({ skill: null, values: {} });
});

test('a form that was not taken keeps its values', async () => {
  const { form, toasts, generateInstruction, generate } = openForm();
  jest.spyOn(console, 'error').mockImplementation();
  form.setSlotValue('TEXTINPUT-2-slot-0', 'hi');
  // The first try is answered with false and the second one fails. Just one toast is expected for
  // the two, and the form stays open with its text after both.
  generateInstruction.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('no'));
  await generate();
  await generate();
  expect(toasts).toEqual(['agent:agentchat.generateFailedPleaseRetry']);
  expect(form.store.getState()).toMatchObject({ isOpen: true, isGenerating: false });
  expect(form.getSlotValue('TEXTINPUT-2-slot-0')).toBe('hi');
});

test('an answer for an earlier form leaves the next one open', async () => {
  const { form, generateInstruction, generate } = openForm();
  form.setSlotValue('TEXTINPUT-2-slot-0', 'hi');
  let answer = (_isTaken: boolean) => {};
  // A promise runs its function at once, so answer can already settle this call when generate
  // starts. Until then the form stays in the middle of generating.
  generateInstruction.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const generating = generate();
  form.dismiss();
  expect(form.store.getState().isOpen).toBe(true);

  // Only leaving the chat closes it now.
  form.closeInstructionForm();
  // The same skill is opened again, so the late answer can't be told from a current one by the
  // skill's id. The late finishClosing must not empty the new form either.
  form.openInstructionForm(skill, undefined);
  form.finishClosing();
  answer(true);
  await generating;
  expect(form.store.getState()).toMatchObject({ isOpen: true, skill, isGenerating: false });
});

test('picked people take the slots of their field from the first on', () => {
  const { form } = openForm();
  const people = () => ['0', '1'].map((slot) => form.getSlotValue(`profileIds-0-slot-${slot}`));
  form.pickProfilesFor('profileIds-0', 2);
  // Closing the picker without a choice leaves the slots as they were; the second one was never
  // set and so is undefined.
  form.finishPicking();
  expect(people()).toEqual([mei, undefined]);
  form.pickProfilesFor('profileIds-0', 2);
  form.finishPicking([jun, mei]);
  // The picker also tells that it closes.
  form.finishPicking();
  expect(people()).toEqual([jun, mei]);
  form.pickProfilesFor('profileIds-0', 2);
  // One person for two slots clears the rest: the second slot now holds null, not Jun from the
  // round before.
  form.finishPicking([mei]);
  expect(people()).toEqual([mei, null]);
});

test('an empty first person is the one in question', () => {
  const components = [component('PROFILE_SELECTOR')];
  expect(initialSlotValues(components, undefined)).toEqual({});
  // A field with a single slot gives a bare value instead of a list.
  expect(buildInstructionData(components, {}, mei)).toEqual({ PROFILE_SELECTOR_0: 'p1' });
  expect(buildInstructionData(components, {}, undefined)).toEqual({ PROFILE_SELECTOR_0: null });
});
