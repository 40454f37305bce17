// Korean particles go by the sound before them, and that may be any name.

const PARTICLES = /([가-힣%])((?:\*\*|<\/\w+>)*)(은\(는\)|이\(가\)|을\(를\)|과\(와\)|으로\(로\))/g;

/** Chooses between the two forms of "은(는)" and its like. After letters both stay, as Koreans write it themselves. */
export const withParticles = (text: string): string =>
  text.replace(PARTICLES, (_, last: string, marks: string, particle: string) => {
    const [closed = '', open = ''] = particle.slice(0, -1).split('(');
    // Syllables are numbered by their final consonant, of which there are 28 with none as the first. "%" ends in a vowel.
    const final = last === '%' ? 0 : (last.charCodeAt(0) - 0xac00) % 28;
    const isOpen = final === 0 || (final === RIEUL && open === '로');
    return last + marks + (isOpen ? open : closed);
  });

/** ㄹ */
const RIEUL = 8;
