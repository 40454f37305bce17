/*
 * Checks how raw data becomes an event and an event an error, with the table's cases passing
 * through JSON as streamed text does.
 */
import { getAgentChatStreamError, readStreamEvent } from './streamEvents';

// A null code turns into 0 and is reported, while a missing one turns into NaN and is left out. A
// null code inside the error gives way to the event's own, here 409.
test.each([
  [{ code: 200 }, { hasError: false, errorCode: 200 }],
  [{ code: '503' }, { hasError: true, errorCode: 503 }],
  [{ code: null }, { hasError: false, errorCode: 0 }],
  [{ t: 'text' }, { hasError: false }],
  [{ error: {} }, { hasError: true }],
  [
    { error: 'text', code: 1 },
    { hasError: true, errorCode: 1 },
  ],
  [
    { error: { code: null, errorMessage: '' }, code: 409 },
    { hasError: true, errorCode: 409 },
  ],
  [
    { error: { code: 1, errorCode: 'ANNUAL_REPORT_YEAR_BEFORE_BIRTH', errorMessage: 'no' } },
    {
      hasError: true,
      errorCode: 1,
      businessErrorCode: 'ANNUAL_REPORT_YEAR_BEFORE_BIRTH',
      errorMessage: 'no',
    },
  ],
])('%j is the error %j', (event, error) => {
  expect(getAgentChatStreamError(readStreamEvent(JSON.stringify(event)))).toEqual(error);
});

test('only what can be meant is read of an event', () => {
  const odd = {
    traceId: ' ',
    stoppable: 1,
    t: '',
    message: ' ',
    resource: { id: 'r' },
    questions: 'no',
    process: 7,
  };
  // toEqual skips undefined fields, so refused values needn't be absent as keys. A blank message
  // stays, since any string is taken.
  expect(readStreamEvent(JSON.stringify(odd))).toEqual({ accepted: false, done: false, message: ' ' });
  expect(readStreamEvent('{"traceId":" tr ","questions":[],"done":1}')).toMatchObject({
    traceId: 'tr',
    questions: [],
    done: true,
  });
  for (const data of ['{oops', '[1]', '"text"', '', undefined]) expect(readStreamEvent(data)).toEqual({});
});
