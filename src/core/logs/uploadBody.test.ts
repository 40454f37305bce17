import type { TaggedLogEntry } from './TaggedLogger';
import { prepareTaggedLogsUploadBody } from './uploadBody';

const bytes = (value: unknown) => Buffer.byteLength(JSON.stringify(value));

const entry = (message: string, args: (string | null)[] = [message]): TaggedLogEntry => ({
  tag: 'AuthDiagnostics',
  level: 'warn',
  message,
  args,
  timestamp: 1_700_000_000_000,
});

test('the newest entries that fit are taken, and every figure is that of the body itself', () => {
  const texts = ['短', 'plain "quoted"\n', '𝒳𝒴', '长'.repeat(300), 'x'.repeat(90), '\\'.repeat(40)];
  const logs = Array.from({ length: 60 }, (_, index) =>
    entry((texts[index % 6] ?? '').repeat(1 + (index % 4))),
  );
  const body = { tags: ['AuthDiagnostics'], logs, timestamp: 1, hint: undefined, details: { 原因: '无' } };

  for (const byteBudget of [700, 1500, 5000, 9999, 10_050, 200_000]) {
    const fitted = prepareTaggedLogsUploadBody(body, { byteBudget, maxFieldLength: 500 });
    const { uploadMeta } = fitted;
    expect(uploadMeta.uploadedBytes).toBe(bytes(fitted));
    expect(uploadMeta.originalBytes).toBe(bytes(body));
    expect(uploadMeta.overBudget).toBe(bytes(fitted) > byteBudget);
    expect(uploadMeta.droppedLogCount).toBe(60 - fitted.logs.length);

    // The rule itself, measured the long way: newest first, whatever doesn't fit is passed over.
    const cut = prepareTaggedLogsUploadBody(body, { byteBudget: 1e9, maxFieldLength: 500 }).logs;
    let expected: TaggedLogEntry[] = [];
    for (const candidate of cut.reverse()) {
      const next = [candidate, ...expected];
      const cutEntries = next.filter(({ message }) => message.includes('...[truncated')).length;
      const meta = {
        ...uploadMeta,
        uploadedLogCount: next.length,
        droppedLogCount: 60 - next.length,
        uploadedBytes: byteBudget,
        uploadedTruncatedEntryCount: cutEntries,
        uploadedTruncatedFieldCount: cutEntries * 2,
        truncated: true,
        overBudget: false,
      };
      if (bytes({ ...body, logs: next, uploadMeta: meta }) <= byteBudget) expected = next;
    }
    expect(fitted.logs).toEqual(expected);
  }
});

test('a long text is cut to the limit and names its length; a second fitting cuts nothing', () => {
  const body = { logs: [entry('a'.repeat(10_000), ['b'.repeat(8192), null])] };
  const fitted = prepareTaggedLogsUploadBody(body);
  const { message, args } = fitted.logs[0]!;
  expect(message).toBe(`${'a'.repeat(8156)}...[truncated, originalLength=10000]`);
  expect(args).toEqual(['b'.repeat(8192), 'null']);
  expect(fitted.uploadMeta).toMatchObject({
    byteBudget: 92_160,
    maxFieldLength: 8192,
    originalTruncatedEntryCount: 1,
    originalTruncatedFieldCount: 1,
    uploadedTruncatedFieldCount: 1,
    truncated: true,
  });
  expect(prepareTaggedLogsUploadBody(fitted).uploadMeta).toMatchObject({
    originalTruncatedFieldCount: 0,
    truncated: false,
  });
  expect(body.logs[0]?.message).toHaveLength(10_000);
});

test('a body that can never fit says so', () => {
  const fitted = prepareTaggedLogsUploadBody({ logs: [entry('a')], details: 'x'.repeat(92_160) });
  expect(fitted.logs).toEqual([]);
  expect(fitted.uploadMeta).toMatchObject({ overBudget: true, uploadedLogCount: 0, droppedLogCount: 1 });
  expect(Object.keys(fitted)).toEqual(['logs', 'details', 'uploadMeta']);
});
