// What the agents look like.
import sharp from 'sharp';
import { mist, ridge, sheet, sun } from '../../scripts/artwork/landscape';
import { avatar, guide } from '../../scripts/artwork/people';
import { ellipse, INK, path, place, stroke, twice } from '../../scripts/artwork/pen';

const SKIN = { fair: '#F8E4CC', warm: '#EFCFA8' };

/** The avatar of somebody in particular. */
const somebody = (cloth: string, hair: string, skin: string) =>
  avatar(cloth, hair, skin) +
  twice(
    path('M37 44 C38.6 47.4 43.4 47.4 45 44', stroke(2)) +
      ellipse(38.6, 50.4, 2.8, 1.8, `fill="${INK.cinnabar}" opacity="0.22"`),
    48,
  ) +
  path('M45 53.4 C46.6 55 49.4 55 51 53.4', stroke(1.9, INK.cinnabar));

/** Each with the colours of the hills behind. */
const PEOPLE = {
  quilmar: { face: guide, sky: ['#EEF4EF', '#CFE0D6'], hills: '#6E9A86' },
  'quilmar-time': {
    face: somebody('#7F97B2', '#4A3A32', SKIN.fair),
    sky: ['#EEF1F6', '#CFD9E6'],
    hills: '#6E86A6',
  },
  'quilmar-wuxing': {
    face: somebody('#9DB27E', '#6A4A35', SKIN.warm),
    sky: ['#F4F3E4', '#DCE0BE'],
    hills: '#8C9C66',
  },
  yue: { face: somebody('#CB6E57', '#3D2E28', SKIN.fair), sky: ['#FCEFE8', '#F3CFC0'], hills: '#C08470' },
  shan: { face: somebody('#8C6446', '#8A8078', SKIN.warm), sky: ['#FBF1E1', '#EBD3AC'], hills: '#AB875A' },
} as const;
type Person = keyof typeof PEOPLE;

type Kind = 'face' | 'figure' | 'cover';

const isPerson = (name: string): name is Person => Object.hasOwn(PEOPLE, name);

/** Their addresses, as an agent's record has them. */
export function portraitsOf(agentId: string, host: string) {
  const address = (kind: Kind) => (isPerson(agentId) ? `${host}/files/agents/${agentId}/${kind}.webp` : '');
  return { avatar: address('face'), avatarLarge: address('figure'), coverImage: address('cover') };
}

export async function drawPortrait(name: string, kind: string): Promise<Buffer | undefined> {
  if (!isPerson(name)) return undefined;
  const { face, sky, hills } = PEOPLE[name];
  const scenery =
    sheet(96, 96, sky[0], sky[1]) +
    sun(70, 24, 9, INK.cinnabar, 0.7) +
    ridge(96, 82, '8,40,18 48,26,22 88,38,20', hills, 0.4, 40) +
    mist(48, 74, 60, 8, 0.7) +
    ridge(96, 96, '20,20,22 74,26,26', hills, 0.7, 30);
  const drawings: Partial<Record<string, string>> & Record<Kind, string> = {
    face,
    figure: scenery + place(face, 12, 16, 0.75),
    cover: scenery,
  };
  const drawing = drawings[kind];
  if (!drawing) return undefined;
  const side = kind === 'face' ? 192 : 640;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" viewBox="0 0 96 96">${drawing}</svg>`;
  return sharp(Buffer.from(svg)).webp().toBuffer();
}
