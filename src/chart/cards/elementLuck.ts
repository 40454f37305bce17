/**
 * Holds what each of the five elements brings luck with, and looks it up by the element's Chinese
 * name. The accent is not stored in the table but taken from the first colour at each lookup, so
 * the order of the colours matters.
 */
interface ElementLuck {
  colours: readonly { name: string; value: string }[];
  directions: readonly string[];
  numbers: readonly number[];
  /** The first of the colours. */
  accent: string;
}

/**
 * The names serve as translation keys and as list keys in the dialog, so none may occur twice
 * within an element. The first direction is the one the compass shows.
 */
const LUCK: Readonly<Record<string, Omit<ElementLuck, 'accent'>>> = {
  木: {
    colours: [colour('绿色', '#22c55e'), colour('青色', '#14b8a6')],
    directions: ['东方'],
    numbers: [3, 8],
  },
  火: {
    colours: [colour('红色', '#ef4444'), colour('紫色', '#8b5cf6')],
    directions: ['南方'],
    numbers: [2, 7],
  },
  土: {
    colours: [colour('棕色', '#854d0e'), colour('黄色', '#eab308')],
    directions: ['中央', '本地'],
    numbers: [5, 0],
  },
  金: {
    colours: [colour('金色', '#f59e0b'), colour('白色', '#f8fafc')],
    directions: ['西方'],
    numbers: [4, 9],
  },
  水: {
    colours: [colour('蓝色', '#3b82f6'), colour('黑色', '#1f2937')],
    directions: ['北方'],
    numbers: [1, 6],
  },
};

/** Nothing for a text that is no element. */
export function elementLuck(element: string): ElementLuck | undefined {
  const luck = LUCK[element];
  // For 金 the accent is #f59e0b, the gold that stands before the white.
  return luck && { ...luck, accent: luck.colours[0]?.value ?? '#000000' };
}

/**
 * A function declaration, because the table above calls it while the module loads; a const arrow
 * function down here would not exist yet.
 */
function colour(name: string, value: string) {
  return { name, value };
}
