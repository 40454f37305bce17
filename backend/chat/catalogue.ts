// The agents that everybody can talk to, and the skills that they offer.
import type { Agent, Skill } from '../../src/chat/engine/types';
import { inAllLanguages, wordsIn, type Words } from './words';

/** As their texts are. The app keeps pictures by it: a changed agent needs a new time. */
const WRITTEN_AT = '2026-01-01T00:00:00.000Z';

/**
 * A binary megabyte of 1,048,576 bytes, so the picture limit of 10 comes to 10,485,760 bytes and
 * the file limit of 5 to 5,242,880.
 */
const MEGABYTE = 1024 * 1024;

/** In the order in which lists show them. Nobody has drawn them yet, so the app shows the first letter of the name. */
export function agentsIn(locale: string | undefined): Agent[] {
  // One language is chosen here for the texts, while ids, birth dates and skill ids are the same
  // for each locale. The skills below work the other way round: they carry their labels in all
  // languages at once.
  const { agents } = wordsIn(locale);
  return [
    agent('quilmar', agents.quilmar, {
      birthDate: { year: 1984, month: 2, day: 4, hour: 23, minute: 30 },
      fastOperators: [
        { type: 'QUILMAR_SKILL', quilmarSkillId: 'today' },
        { type: 'QUILMAR_SKILL', quilmarSkillId: 'good-day' },
        { type: 'QUILMAR_SKILL', quilmarSkillId: 'child-name' },
      ],
      quilmarSkills: ['good-day', 'child-name', 'liuyao'],
    }),
    agent('quilmar-time', agents.time, {
      birthDate: { year: 1991, month: 9, day: 23, hour: 6, minute: 0 },
    }),
    agent('quilmar-wuxing', agents.wuxing, {
      birthDate: { year: 1988, month: 6, day: 21, hour: 12, minute: 0 },
    }),
    agent('yue', agents.yue, {
      birthDate: { year: 1993, month: 9, day: 30, hour: 20, minute: 15 },
      fastOperators: [{ type: 'TEXT', text: agents.yue.startPrompts[0] ?? '' }],
    }),
    agent('shan', agents.shan, {
      birthDate: { year: 1976, month: 8, day: 8, hour: 10, minute: 5 },
      fastOperators: [{ type: 'QUILMAR_SKILL', quilmarSkillId: 'good-day' }],
      quilmarSkills: ['good-day'],
    }),
  ];
}

/**
 * Later spreads win: the defaults come first, then the words of the language, then what is
 * particular to the agent. The empty lists let an entry leave out what it has none of:
 * 'quilmar-time' gives only a birth date and still ends up with `fastOperators: []`. A key that is
 * present but undefined would replace its default, because a spread copies it too.
 */
const agent = (id: string, words: Partial<Agent>, more: Partial<Agent>): Agent => ({
  id,
  avatar: '',
  avatarLarge: '',
  coverImage: '',
  skills: [],
  startPrompts: [],
  fastOperators: [],
  quilmarSkills: [],
  createdAt: WRITTEN_AT,
  updatedAt: WRITTEN_AT,
  ...words,
  ...more,
});

/**
 * Typed by the keys of the words, so that a label without a text fails to compile.
 */
const childName = (word: keyof Words['skills']['childName']) =>
  inAllLanguages(({ skills }) => skills.childName[word]);

/**
 * Built once, when the module loads. Agents refer to these by `id`, so a renamed skill must be
 * renamed in `agentsIn` as well. The `instruction` of the form is the key under which
 * `findInstruction` looks for a writer, and its fields `profile`, `surname` and `style`, with the
 * value 'modern', are read there and in `nameChild` by exactly these names.
 */
export const skills: Skill[] = [
  { id: 'today', type: 'DIRECT', label: inAllLanguages((words) => words.skills.today.label) },
  {
    id: 'good-day',
    type: 'CHIP',
    label: inAllLanguages((words) => words.skills.goodDay.label),
    placeholder: inAllLanguages((words) => words.skills.goodDay.placeholder),
  },
  {
    id: 'liuyao',
    type: 'CHIP',
    label: inAllLanguages((words) => words.skills.liuyao.label),
    placeholder: inAllLanguages((words) => words.skills.liuyao.placeholder),
  },
  {
    id: 'child-name',
    type: 'INSTRUCTION',
    label: childName('label'),
    description: childName('description'),
    instruction: 'child-name',
    components: [
      { type: 'PROFILE_SELECTOR', field: 'profile', title: childName('profile'), minItems: 1, maxItems: 1 },
      {
        type: 'TEXTINPUT',
        field: 'surname',
        title: childName('surname'),
        placeholder: childName('surnamePlaceholder'),
        maxLength: 20,
      },
      {
        type: 'OPTION',
        field: 'style',
        title: childName('style'),
        minItems: 1,
        maxItems: 1,
        options: [
          { value: 'classic', label: childName('classic') },
          { value: 'modern', label: childName('modern') },
        ],
      },
      {
        type: 'TEXTAREA',
        field: 'wishes',
        title: childName('wishes'),
        placeholder: childName('wishesPlaceholder'),
        optional: true,
        maxLength: 200,
      },
      {
        type: 'IMAGE_SELECTOR',
        field: 'pictures',
        title: childName('pictures'),
        optional: true,
        maxItems: 2,
        maxSize: 10 * MEGABYTE,
      },
      {
        type: 'FILE_SELECTOR',
        field: 'names',
        title: childName('names'),
        optional: true,
        maxSize: 5 * MEGABYTE,
      },
    ],
  },
];
