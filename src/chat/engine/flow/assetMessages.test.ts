import type { AgentMessage, MessageResource } from '../types';
import { reconcileAssetMessages, upsertResourceMessage } from './assetMessages';

const row = (createdAt: string, resource?: MessageResource, from: AgentMessage['from'] = 'AI') =>
  ({ createdAt, from, resource }) satisfies AgentMessage;
const asset = (id: string, more: Partial<MessageResource> = {}) => ({ type: 'ASSET' as const, id, ...more });

test('what comes of a known resource changes its first row, and no second one stays', () => {
  const text = row('1');
  const first = row('2', asset('a', { status: 'PROCESSING', widget: 'w' }));
  const rows = [text, first, row('3', asset('a')), row('4', asset('a'), 'USER')];
  const updated = upsertResourceMessage(rows, row('5', { type: 'AASET', id: 'a', status: 'SUCCESS' }));
  expect(updated).toEqual([
    text,
    row('2', { type: 'AASET', id: 'a', status: 'SUCCESS', widget: 'w' }),
    row('4', asset('a'), 'USER'),
  ]);
  expect(updated[0]).toBe(text);

  for (const unknown of [asset('b'), { type: 'PROFILE', id: 'a' } as const, { type: 'ASSET' } as const])
    expect(upsertResourceMessage(rows, row('5', unknown))).toEqual([...rows, row('5', unknown)]);
});

test('each asset of an agent has one row, and a deleted asset none', () => {
  const own = row('2', asset('a'), 'USER');
  const rows = [
    row('1', asset('a', { status: 'PROCESSING', widget: 'w' })),
    own,
    row('3', { type: 'AASET', id: 'a', status: 'SUCCESS' }),
    row('4', { type: 'PROFILE', id: 'a' }),
    row('5', { type: 'PROFILE', id: 'a' }),
    row('6', asset('b')),
    row('7', asset('b', { status: 'DELETED' })),
    row('8', asset('c', { status: 'DELETED' }), 'USER'),
  ];
  const reconciled = reconcileAssetMessages(rows);
  expect(reconciled).toEqual([
    row('1', { type: 'AASET', id: 'a', status: 'SUCCESS', widget: 'w' }),
    ...[own, rows[3], rows[4]],
  ]);
  expect(reconcileAssetMessages(reconciled)).toBe(reconciled);
});
