import { isRecord, textOf, type JsonRecord } from '@/core/util/json';

/** The funnel events of Firebase Analytics, each with the two texts that its reports show. */
export const FIREBASE_CORE_EVENTS = {
  sms_code_request_success: { feature_name: '短信验证', event_label: '验证码发送请求成功' },
  sms_code_request_fail: { feature_name: '短信验证', event_label: '验证码发送请求失败' },
  feature_entry_click: { feature_name: '功能入口', event_label: '点击主要功能入口' },
  chart_create_start: { feature_name: '八字排盘', event_label: '开始排盘' },
  chart_create_success: { feature_name: '八字排盘', event_label: '排盘建档成功' },
  chart_create_fail: { feature_name: '八字排盘', event_label: '排盘建档失败' },
  chart_view: { feature_name: '八字排盘', event_label: '查看命盘' },
  chat_message_send: { feature_name: 'AI聊天', event_label: '聊天提问成功' },
  chat_response_complete: { feature_name: 'AI聊天', event_label: '聊天回复完成' },
  chat_result_unconfirmed: { feature_name: 'AI聊天', event_label: '聊天结果待确认' },
  chat_generate_fail: { feature_name: 'AI聊天', event_label: '聊天生成失败' },
  generation_stop: { feature_name: '生成结果', event_label: '用户主动停止生成' },
  report_generate_start: { feature_name: '报告解读', event_label: '请求生成报告' },
  report_generate_complete: { feature_name: '报告解读', event_label: '报告生成完成' },
  report_generate_fail: { feature_name: '报告解读', event_label: '报告生成失败' },
  report_view: { feature_name: '报告解读', event_label: '查看报告内容' },
  BOARD_CLICK_XI_YONG_SHEN_FIND: { feature_name: '喜用神', event_label: '点击找喜用神' },
  BOARD_CLICK_XI_YONG_SHEN_OPEN_EDIT: { feature_name: '喜用神', event_label: '点击编辑喜用神' },
  skill_generate_start: { feature_name: 'AI技能', event_label: '开始使用技能' },
  skill_generate_complete: { feature_name: 'AI技能', event_label: '技能生成完成' },
  skill_result_unconfirmed: { feature_name: 'AI技能', event_label: '技能结果待确认' },
  skill_generate_fail: { feature_name: 'AI技能', event_label: '技能生成失败' },
  relationship_create_start: { feature_name: '关系合盘', event_label: '开始合盘' },
  relationship_create_success: { feature_name: '关系合盘', event_label: '合盘创建成功' },
  relationship_create_fail: { feature_name: '关系合盘', event_label: '合盘创建失败' },
  relationship_view: { feature_name: '关系合盘', event_label: '查看合盘结果' },
  daily_guidance_view: { feature_name: '每日指引与黄历', event_label: '查看每日指引' },
  almanac_view: { feature_name: '每日指引与黄历', event_label: '查看黄历' },
} as const;

/** Sent once in the life of an installation, right after the event that they tell of. */
export const FIREBASE_FIRST_EVENTS = {
  first_chart_create_success: { feature_name: '八字排盘', event_label: '首次排盘成功' },
  first_chat_response_complete: { feature_name: 'AI聊天', event_label: '首次聊天回复完成' },
  first_report_generate_success: { feature_name: '报告解读', event_label: '首次报告生成成功' },
} as const;

export type CoreEventName = keyof typeof FIREBASE_CORE_EVENTS;
export type FirstEventName = keyof typeof FIREBASE_FIRST_EVENTS;

/** The `report_type` of each type of report. */
export const FIREBASE_REPORT_NAMES: Readonly<Record<string, string>> = {
  PERSONALITY: '性格报告',
  LIFE: '人生报告',
  LOVE: '婚恋报告',
  CAREER: '事业报告',
  WEALTH: '财富报告',
  YEAR2026: '2026年度报告',
  DEPTH: '深度报告',
};

const TEXT_PARAMS = [
  'country_code',
  'verification_purpose',
  'report_type',
  'chat_mode',
  'completion_source',
  'entry_point',
  'feature',
  'skill_id',
  'agent_id',
  'failure_reason',
  'generation_type',
] as const;
const MAX_TEXT_LENGTH = 100;

/** All that a core event can say beside its name. Whatever else a caller hands in stays on the device. */
export type CoreEventParams = Partial<Record<(typeof TEXT_PARAMS)[number], string>> & {
  duration_ms?: number;
};

/** Throws for a name that neither catalogue has. */
export function buildCoreEventParams(
  name: CoreEventName | FirstEventName,
  params: CoreEventParams = {},
): Record<string, string | number> {
  const isFirstEvent = name in FIREBASE_FIRST_EVENTS;
  const event = { ...FIREBASE_CORE_EVENTS, ...FIREBASE_FIRST_EVENTS }[name];
  if (!event) throw new Error(`Unknown core event ${name}`);

  const built: Record<string, string | number> = { ...event };
  if (isFirstEvent) built.first_scope = 'app_install';
  for (const key of TEXT_PARAMS) {
    const text = textOf(params[key]).trim();
    if (text !== '') built[key] = text.slice(0, MAX_TEXT_LENGTH);
  }
  const duration = params.duration_ms ?? NaN;
  if (Number.isFinite(duration)) built.duration_ms = wholeMilliseconds(duration);
  return built;
}

export const wholeMilliseconds = (duration: number) => Math.max(0, Math.round(duration));

const REASON_OF_CODE = new Map<unknown, string>([
  ['ETIMEDOUT', 'timeout'],
  ['ECONNABORTED', 'timeout'],
  ['TIMEOUT', 'timeout'],
  ['NETWORK_ERROR', 'network'],
  ['ERR_NETWORK', 'network'],
]);

/** What went wrong, in one word: of an error, or of an answer that refuses. */
export function getFirebaseFailureReason(error: unknown): string {
  const { code, status, response }: JsonRecord = isRecord(error) ? error : {};
  const reason = REASON_OF_CODE.get(code);
  if (reason) return reason;

  // The back end refuses inside an HTTP 200 and tells the real outcome in `code`: the first number of a failure counts.
  const numbers = [isRecord(response) ? response.status : undefined, status, code].map(Number);
  const failure = numbers.find((number) => number >= 400 && number < 600);
  if (failure === undefined) return 'unknown';
  if (failure === 401 || failure === 403) return 'unauthorized';
  return failure >= 500 ? 'server_error' : 'request_rejected';
}

/** Nothing for the composer's ready-made questions, which are no skills. */
export function getFirebaseSkillId(id: string): string | undefined {
  return id.startsWith('fast-text-') ? undefined : id.trim() || undefined;
}

type GenerationKind = 'chat' | 'skill';

const OUTCOME_EVENTS = {
  chat: {
    stop: 'generation_stop',
    fail: 'chat_generate_fail',
    complete: 'chat_response_complete',
    unconfirmed: 'chat_result_unconfirmed',
  },
  skill: {
    stop: 'generation_stop',
    fail: 'skill_generate_fail',
    complete: 'skill_generate_complete',
    unconfirmed: 'skill_result_unconfirmed',
  },
} as const;

export type GenerationOutcome = keyof (typeof OUTCOME_EVENTS)['chat'];

/** Times one generation from now on. The function it answers reports the first outcome and ignores all later ones. */
export function createFirebaseGenerationReporter(
  kind: GenerationKind,
  params: CoreEventParams,
  send: (event: CoreEventName, params: CoreEventParams) => void,
  now: () => number = Date.now,
): (outcome: GenerationOutcome, extra?: CoreEventParams) => void {
  const startedAt = now();
  return createCoreResultReporter((outcome: GenerationOutcome, extra?: CoreEventParams) =>
    send(OUTCOME_EVENTS[kind][outcome], { ...params, ...extra, duration_ms: now() - startedAt }),
  );
}

/** Passes on the first call only. */
export function createCoreResultReporter<A, B>(report: (a: A, b: B) => void): (a: A, b: B) => void {
  let isReported = false;
  return (a, b) => {
    if (isReported) return;
    isReported = true;
    report(a, b);
  };
}

/** What decides whether a streamed chat event carries a result. */
interface ResultEvent {
  t?: unknown;
  message?: unknown;
  resource?: { type?: unknown; status?: unknown } | null;
}

/** An asset counts once it is finished. */
export function hasCoreResultContent(event: ResultEvent | null | undefined): boolean {
  if (!event) return false;
  const { t, message, resource } = event;
  if (isFilled(t) || isFilled(message)) return true;
  if (!resource || !isFilled(resource.type)) return false;
  return resource.type !== 'ASSET' || !resource.status || resource.status === 'SUCCESS';
}

const isFilled = (value: unknown) => textOf(value).trim() !== '';
