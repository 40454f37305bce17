import { createApiError } from '@/core/http/apiError';
import {
  buildCoreEventParams,
  createFirebaseGenerationReporter,
  getFirebaseFailureReason,
  getFirebaseSkillId,
  hasCoreResultContent,
} from './FirebaseCoreEvents';

test('an event carries its two texts and the known parameters, cleaned, and nothing else', () => {
  const params = {
    skill_id: ' liuyao ',
    agent_id: 'a'.repeat(150),
    chat_mode: '  ',
    duration_ms: 12.6,
    token: 'secret',
    birthday: '1990-01-01',
  };
  expect(buildCoreEventParams('chat_message_send', params)).toEqual({
    feature_name: 'AI聊天',
    event_label: '聊天提问成功',
    skill_id: 'liuyao',
    agent_id: 'a'.repeat(100),
    duration_ms: 13,
  });
  expect(buildCoreEventParams('first_chart_create_success', { duration_ms: NaN })).toEqual({
    feature_name: '八字排盘',
    event_label: '首次排盘成功',
    first_scope: 'app_install',
  });
});

const refusal = (code: unknown) =>
  createApiError({ message: '', status: 200, code, data: { code }, config: {} });

test.each([
  [{ code: 'TIMEOUT', status: 0 }, 'timeout'],
  [{ code: 'NETWORK_ERROR', status: 0 }, 'network'],
  [{ status: 503 }, 'server_error'],
  [{ code: 429 }, 'request_rejected'],
  [{ response: { status: 403 }, status: 500 }, 'unauthorized'],
  [refusal(500), 'server_error'],
  [refusal('409'), 'request_rejected'],
  [{ code: 0, data: null }, 'unknown'],
  [new Error('secret'), 'unknown'],
  [undefined, 'unknown'],
])('%j failed for the reason %p', (error, reason) => {
  expect(getFirebaseFailureReason(error)).toBe(reason);
});

test('ready-made questions are no skills', () => {
  expect([' liuyao ', 'fast-text-1', ' '].map(getFirebaseSkillId)).toEqual(['liuyao', undefined, undefined]);
});

test('a generation reports its first outcome, timed from its beginning', () => {
  let now = 1000;
  const send = jest.fn();
  const report = createFirebaseGenerationReporter('skill', { feature: 'skill' }, send, () => now);
  now = 4000;
  report('complete', { completion_source: '实时回复' });
  report('fail');
  expect(send.mock.calls).toEqual([
    ['skill_generate_complete', { feature: 'skill', completion_source: '实时回复', duration_ms: 3000 }],
  ]);
});

test.each([
  [null, false],
  [{ t: ' ', message: '' }, false],
  [{ t: '好' }, true],
  [{ message: '好' }, true],
  [{ resource: { type: 'PROFILE', status: 'PROCESSING' } }, true],
  [{ resource: { type: 'ASSET', status: 'PROCESSING' } }, false],
  [{ resource: { type: 'ASSET', status: 'SUCCESS' } }, true],
  [{ resource: { type: 'ASSET' } }, true],
])('%j is a result: %p', (event, isResult) => {
  expect(hasCoreResultContent(event)).toBe(isResult);
});
