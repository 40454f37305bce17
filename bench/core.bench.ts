import { keyValue } from '@/platform/keyValue';
import { AUTH_DIAGNOSTICS_UPLOAD_TAGS, logAuthDiagnostics } from '@/core/logs/AuthDiagnostics';
import { getTaggedLogs, prepareTaggedLogsUploadBody } from '@/core/logs/TaggedLogger';
import { useUserStore } from '@/core/session/useUserStore';
import { loadBaziFocusFromCache, loadChatListFromCache } from '@/core/storage/chatListCache';
import { CHAT_LIST_CACHE_KEY } from '@/core/storage/StorageKeys';
import type { Measurement } from './measurement';

const ring = fullLogRing();
const starts = [chatListRecord(1), chatListRecord(2)];
let start = 0;

export const measurements: Measurement[] = [
  {
    name: 'core: upload body of a full log ring, against serialising the ring',
    run: () => prepareTaggedLogsUploadBody({ tags: AUTH_DIAGNOSTICS_UPLOAD_TAGS, logs: ring, timestamp: 1 }),
    yardstick: () => JSON.stringify(ring),
    limit: 3,
  },
  {
    name: 'core: start with a chat list of 1.5 MB, against parsing it',
    run: startApp,
    yardstick: () => JSON.parse(starts[0]!.read()),
    limit: 2,
  },
];

function fullLogRing() {
  const { warn } = console;
  console.warn = () => undefined;
  const activeRequests = Array.from({ length: 6 }, (_, n) => ({
    id: `m5x0k2${n}`,
    method: 'POST',
    url: `https://api.example.com/rest/agents/${n}/messages/search`,
    ageMs: 120 * n,
    tags: ['chat'],
    hasCancelToken: true,
  }));
  for (let n = 0; n < 500; n++) {
    const details = { reason: 'api_401_refresh_failed', activeRequestCount: 6, activeRequests, n };
    logAuthDiagnostics('api_clear_auth_state_start', details, 'warn');
  }
  console.warn = warn;
  return getTaggedLogs();
}

/** The record of one start. Each read hands out a text of its own, as a device does. */
function chatListRecord(seed: number) {
  const message = (n: number) => ({
    id: `${seed}-${n}`,
    role: n % 2 ? 'assistant' : 'user',
    content: `日主甲木生于寅月，得令而旺。 The month branch supports the day master. ${n} `.repeat(6),
    updatedAt: new Date(1.7e12 + n * 60_000).toISOString(),
  });
  const items = Array.from({ length: 115 }, (_, thread) => {
    const messages = Array.from({ length: 20 }, (_, n) => message(thread * 20 + n));
    const latestMessage = messages.at(-1)!;
    const { updatedAt } = latestMessage;
    return {
      agentId: 'main',
      threadId: `t${thread}`,
      threadTitle: '今年运势',
      messages,
      latestMessage,
      updatedAt,
    };
  });
  const bytes = Buffer.from(JSON.stringify({ items, timestamp: seed, userId: 'A' }));
  const texts = Array.from({ length: 5 }, () => bytes.toString());
  let reads = 0;
  return { read: () => texts[reads++ % texts.length]! };
}

/** What reads the record while the app starts: the user store, the thread list, the drawer, the home screen. */
async function startApp() {
  // The other record, so that nothing of the last start helps.
  const record = starts[start++ % 2]!;
  const { get } = keyValue;
  keyValue.get = async (key) => (key === CHAT_LIST_CACHE_KEY ? record.read() : null);
  try {
    useUserStore.setState({ userInfo: { id: 'A' } });
    await useUserStore.getState().setUserInfo({ id: 'A' });
    await Promise.all([
      loadChatListFromCache('A'),
      loadChatListFromCache('A'),
      loadBaziFocusFromCache('A'),
      loadChatListFromCache('A'),
    ]);
  } finally {
    keyValue.get = get;
  }
}
