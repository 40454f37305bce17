export interface HiddenStem {
  stem?: string;
  tenGod: string;
}

/**
 * The stems hidden in a branch, each with its ten god. Lists lose what the server doesn't know: when one is shorter,
 * nobody can tell which belong together, and the gods stand alone.
 */
export const pairHiddenStems = (
  stems: readonly string[] = [],
  tenGods: readonly string[] = [],
): HiddenStem[] =>
  tenGods.map((tenGod, index) => ({
    tenGod,
    stem: stems.length === tenGods.length ? stems[index] : undefined,
  }));
