// Lists of records as the app asks for them everywhere: filtered, sorted, page by page.
import { runInNewContext } from 'node:vm';
import { z } from 'zod';
import { refuse } from './call';

/** Sound patterns take a millisecond. On a busy machine that can last a while. */
const PATTERN_TIME_LIMIT_MS = 2000;

const value = z.union([z.string(), z.number(), z.boolean(), z.null()], 'expected a plain value');
const conditions = z.preprocess(
  // A plain value is short for "equals".
  (given) => (typeof given === 'object' && given !== null ? given : { $eq: given }),
  z.strictObject({
    $eq: value.optional(),
    $in: z.array(value).optional(),
    $lt: z.union([z.string(), z.number()]).optional(),
    $regex: z.string().optional(),
  }),
);

export const searchQuery = z.object({
  /** Conditions by field, all of which must hold. A field may be a dotted path. */
  filter: z.record(z.string(), conditions).default({}),
  /** The first entry decides first; 1 is ascending. */
  sort: z.array(z.object({ field: z.string(), order: z.literal([1, -1]) })).default([]),
  /** Without a limit all matches come at once. */
  pagination: z
    .object({ offset: z.int().min(0).default(0), limit: z.int().min(0).optional() })
    .default({ offset: 0 }),
  excludeFields: z.array(z.string()).default([]),
  includeFields: z.array(z.string()).optional(),
});
export type SearchQuery = z.output<typeof searchQuery>;

/** What a call that deletes names: one id or several; never none, which would select everything. */
export const ids = z.union([
  z.string().transform((id) => [id]),
  z.object({ $in: z.array(z.string()) }).transform(({ $in }) => $in),
]);

export function search<T extends object>(records: Iterable<T>, query: SearchQuery) {
  let found = [...records];
  for (const [field, wanted] of Object.entries(query.filter)) found = narrow(found, field, wanted);
  found.sort((a, b) => {
    for (const { field, order } of query.sort) {
      const difference = compare(valueAt(a, field), valueAt(b, field));
      if (difference !== 0) return difference * order;
    }
    return 0;
  });
  const { offset, limit = found.length } = query.pagination;
  return {
    results: found.slice(offset, offset + limit).map((record) => withFields(record, query)),
    pagination: { offset, limit, total: found.length },
  };
}

function narrow<T extends object>(records: T[], field: string, wanted: z.output<typeof conditions>): T[] {
  const { $eq, $in, $lt, $regex } = wanted;
  let found = records;
  const keep = (test: (held: unknown) => boolean) => {
    found = found.filter((record) => test(valueAt(record, field)));
  };
  // A list holds a value when one of its entries does.
  if ($eq !== undefined) keep((held) => [held].flat().includes($eq));
  if ($in) keep((held) => [held].flat().some((entry) => $in.some((one) => one === entry)));
  if ($lt !== undefined) keep((held) => typeof held === typeof $lt && compare(held, $lt) < 0);
  if ($regex !== undefined) {
    const matching = matchingTexts(
      $regex,
      found.map((record) => valueAt(record, field)).filter((held) => typeof held === 'string'),
    );
    keep((held) => matching.has(held));
  }
  return found;
}

/** Letter case doesn't count. The pattern comes from outside and may backtrack without end: it runs on a time limit. */
function matchingTexts(pattern: string, texts: string[]): Set<unknown> {
  try {
    const matches: boolean[] = runInNewContext(
      'const wanted = new RegExp(pattern, "i"); texts.map((text) => wanted.test(text))',
      { pattern, texts },
      { timeout: PATTERN_TIME_LIMIT_MS },
    );
    return new Set(texts.filter((_, index) => matches[index]));
  } catch (error) {
    return refuse(400, `$regex: ${error}`);
  }
}

function valueAt(record: object, path: string): unknown {
  return path
    .split('.')
    .reduce<unknown>(
      (held, key) => (isRecord(held) && Object.hasOwn(held, key) ? held[key] : undefined),
      record,
    );
}

/** Missing values come first; records, such as a date in parts, compare by their members in turn. */
function compare(a: unknown, b: unknown): number {
  if (isRecord(a) && isRecord(b)) {
    const others = Object.values(b);
    return (
      Object.values(a)
        .map((member, index) => compare(member, others[index]))
        .find((difference) => difference !== 0) ?? 0
    );
  }
  if (a == null || b == null) return Number(a != null) - Number(b != null);
  return a < b ? -1 : Number(a > b);
}

function withFields(record: object, { includeFields, excludeFields }: SearchQuery) {
  const chosen = includeFields ? pick(record, includeFields) : { ...record };
  return Object.fromEntries(Object.entries(chosen).filter(([field]) => !excludeFields.includes(field)));
}

function pick(record: object, paths: string[]) {
  const chosen: Record<string, unknown> = {};
  for (const path of paths) {
    const [field = '', ...rest] = path.split('.');
    const held = valueAt(record, field);
    if (rest.length === 0) chosen[field] = held;
    else if (isRecord(held)) chosen[field] = Object.assign({}, chosen[field], pick(held, [rest.join('.')]));
  }
  return chosen;
}

function isRecord(held: unknown): held is Record<string, unknown> {
  return typeof held === 'object' && held !== null;
}
