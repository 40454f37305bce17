import { search, searchQuery } from './search';

const people = [
  {
    id: 'a',
    name: 'Li Wei',
    born: { year: 1990, month: 5 },
    tags: ['x', 'y'],
    createdAt: '2024-01-02',
    main: true,
  },
  {
    id: 'b',
    name: 'Ana (Lim)',
    born: { year: 1985, month: 12 },
    tags: [],
    createdAt: '2024-01-01',
    main: false,
  },
  {
    id: 'c',
    name: 'Wei 1.5',
    born: { year: 1985, month: 2 },
    tags: ['y'],
    createdAt: '2024-01-03',
    main: false,
  },
  { id: 'd', born: { year: 2001, month: 1 }, tags: ['x'], createdAt: '2024-01-03' },
];
const find = (query: object) => search(people, searchQuery.parse(query));
const ids = (query: object) =>
  find(query)
    .results.map(({ id }) => id)
    .join('');

it.each([
  [{}, 'abcd'],
  [{ filter: { id: 'b' } }, 'b'],
  [{ filter: { id: { $eq: 'b' }, main: true } }, ''],
  [{ filter: { id: { $in: ['d', 'a', 'nobody'] } } }, 'ad'],
  [{ filter: { tags: 'y' } }, 'ac'],
  [{ filter: { 'born.year': 1985 } }, 'bc'],
  [{ filter: { createdAt: { $lt: '2024-01-03' } } }, 'ab'],
  [{ filter: { name: { $regex: 'wei' } } }, 'ac'],
  [{ filter: { name: { $regex: '\\(Lim\\)' } } }, 'b'],
  [{ filter: { name: { $regex: '1\\.5' } } }, 'c'],
  [{ filter: { 'constructor.name': 'Object' } }, ''],
  [{ sort: [{ field: 'born', order: 1 }] }, 'cbad'],
  [
    {
      sort: [
        { field: 'main', order: -1 },
        { field: 'createdAt', order: -1 },
      ],
    },
    'acbd',
  ],
])('finds for %j: %s', (query, expected) => {
  expect(ids(query)).toBe(expected);
});

it('gives a page, the number of all matches, and only the fields asked for', () => {
  const sort = [{ field: 'id', order: -1 }];
  const page = find({ sort, pagination: { offset: 1, limit: 2 }, includeFields: ['id', 'born.year'] });
  expect(page).toEqual({
    results: [
      { id: 'c', born: { year: 1985 } },
      { id: 'b', born: { year: 1985 } },
    ],
    pagination: { offset: 1, limit: 2, total: 4 },
  });
  expect(Object.keys(find({ excludeFields: ['tags', 'born'] }).results[3]!)).toEqual(['id', 'createdAt']);
});

it('gives up on a pattern that would never end, and says what is wrong with a query', () => {
  const slow = [{ name: `${'a'.repeat(40)}b` }];
  const hostile = searchQuery.parse({ filter: { name: { $regex: '(a+)+$' } } });
  expect(() => search(slow, hostile)).toThrow(/timed out/);
  expect(() => find({ filter: { name: { $regex: '(' } } })).toThrow(/Unterminated group/);
  expect(() => find({ filter: { name: { $gt: 1 } } })).toThrow(/\$gt/);
});
