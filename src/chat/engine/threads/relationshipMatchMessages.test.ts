/*
 * Checks which parts a question about a match becomes, and their order.
 */
import { buildRelationshipMatchSendMessages } from './relationshipMatchMessages';

test('a question about a match names the match, each person once, and the text last', () => {
  // 5 and '5 ' both become '5'; the empty and missing ids fall away.
  const selectedProfiles = [{ id: 5 }, { id: '5 ' }, { id: '' }, {}, { id: 7 }];
  const parts = buildRelationshipMatchSendMessages({ assetId: ' m ', text: ' ', selectedProfiles });
  expect(
    parts.map((part) => (part.type === 'TEXT' ? part.text : Object.values(part.resource).join(' '))),
  ).toEqual(['ASSET m', 'PROFILE 5', 'PROFILE 7', '']);
});
