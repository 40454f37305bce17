// Every list of the back end is asked for in one form, and comes back in one.

type PlainValue = string | number | boolean | null;

export interface FieldCondition {
  $eq?: PlainValue;
  $in?: readonly PlainValue[];
  $lt?: string | number;
  /** A regular expression; `escapeRegExp` makes one that finds a text itself. */
  $regex?: string;
}

export interface SearchSort {
  /** May be a dotted path. */
  field: string;
  /** 1 ascending, -1 descending. */
  order: 1 | -1;
}

export interface SearchQuery {
  /** All fields must match. A plain value is short for `$eq`; on a list field one entry has to match. */
  filter?: Record<string, PlainValue | FieldCondition>;
  /** The first entry decides first. */
  sort?: readonly SearchSort[];
  pagination?: { offset: number; limit: number };
  excludeFields?: readonly string[];
  includeFields?: readonly string[];
}

export interface SearchResultPage<T> {
  results: T[];
  /** `total` counts the matches of all pages. */
  pagination: { offset: number; limit: number; total: number };
}

/** The text with every character that means something in a regular expression made an ordinary one. */
export const escapeRegExp = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
