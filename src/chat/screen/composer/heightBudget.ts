interface Contents {
  /** The tallest that the composer may grow; anything but a number above 0 sets no limit. */
  maxHeight?: number;
  isEditing: boolean;
  /** The question that is being edited stands above the field. */
  hasReference: boolean;
  /** Something goes along with the next message. */
  hasPrelude: boolean;
  /** As laid out. */
  preludeHeight: number;
}

interface HeightBudget {
  whole?: number;
  /** The greatest heights of what the composer is made of. */
  box: number;
  prelude: number;
  field: number;
  reference?: number;
  fieldAtLeast: number;
}

/** How the parts of the composer share its height. */
export function heightBudget(contents: Contents): HeightBudget {
  const { maxHeight = 0, isEditing, hasPrelude } = contents;
  const whole = Number.isFinite(maxHeight) && maxHeight > 0 ? Math.floor(maxHeight) : undefined;
  const hasReference = isEditing && contents.hasReference;

  const around = DISCLAIMER + (isEditing ? EDIT_HEADER : 0) + (hasReference ? REFERENCE : 0);
  const box = whole === undefined ? BOX : Math.max(58, Math.min(BOX, whole - around));
  const prelude = hasPrelude ? Math.max(0, Math.min(260, box - 56)) : 0;

  const field = () => {
    if (hasPrelude) return Math.max(30, box - Math.min(contents.preludeHeight, prelude) - 10);
    return isEditing ? Math.max(38, Math.min(156, box - 10)) : Math.max(38, box - 42);
  };
  return {
    whole,
    box,
    prelude,
    field: field(),
    reference:
      hasReference && whole !== undefined ? Math.max(0, whole - box - EDIT_HEADER - DISCLAIMER) : undefined,
    fieldAtLeast: hasPrelude ? 30 : 38,
  };
}

const BOX = 310;
const EDIT_HEADER = 42;
const DISCLAIMER = 42;
const REFERENCE = 64;
