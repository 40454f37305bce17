import { rowsOf, type DiagnosticReasonMeta, type DiagnosticTable } from './diagnosticRows';

/** Why a signed-in state ended, or nearly did. */
const AUTH_DIAGNOSTIC_REASONS: DiagnosticTable = {
  ...rowsOf('error', {
    api_401_refresh_failed: [
      '401 后刷新令牌被拒',
      '业务接口返回 401，换取新令牌又失败，登录态结束。',
      '看 refreshError 和 refreshFailureKind，请后端核对该 refreshToken。',
    ],
    api_401_missing_refresh_token: [
      '401 但本地无 refreshToken',
      '业务接口返回 401，但 ApiService 内没有可用 refreshToken，只能清理登录态。',
      '看 apiServiceAuthTokens、storeSnapshot 和最近一次 setAuthTokens/setToken 日志。',
      '登录态只剩 accessToken、refreshToken 未写入，或前面已被清理。',
    ],
    api_401_skip_auth_refresh: [
      '令牌交换接口返回 401',
      '令牌交换接口或不参与刷新的请求被拒，登录态结束。',
      '看 request.url 和 originalError，请后端核对该 refreshToken。',
    ],
    api_401_retried_request_still_unauthorized: [
      '新令牌仍被拒绝',
      '换到的新令牌确认无效，登录态结束。',
      '看 verificationResult，请后端核对该用户的账号和令牌。',
      '账号已停用，或服务端签发的令牌通不过自己的校验。',
    ],
    api_401_same_token_logto_signed_out: [
      '令牌被拒且已处于登出状态',
      '登录模块给出的仍是被拒的令牌，并且显示未登录，客户端清理残留的登录态。',
      '看 originalError 和更早的退出日志，确认残留的令牌从何而来。',
    ],
    auth_context_refresh_failure: [
      '刷新令牌被拒',
      '登录模块刷新令牌时被服务端拒绝，登录态结束。',
      '看更早的 auth_context_refresh_token_failed，其中有 error 和剩余时间。',
    ],
    auth_set_token_failed: ['新令牌无法使用', '登录或刷新得到的 accessToken 无法解析，登录态结束。'],
    splash_preprocessing_timeout: [
      '启动预处理超时',
      '启动页预处理没有按时完成，登录态被清理。',
      '看 userInfoElapsedMs 和 storeSnapshot，确认卡在哪一步。',
    ],
    splash_auth_gate_failed: [
      '启动页登录校验出错',
      '启动页校验登录态时抛出意外错误，登录态被清理。',
      '看 error，定位校验中抛错的步骤。',
    ],
    ensure_valid_token_failed: [
      '令牌到期且无法刷新',
      'accessToken 已到期，本机又没有 refreshToken，登录态结束。',
    ],
    ensure_valid_token_exception: ['检查令牌时出错', '检查令牌有效期时抛出意外错误，登录态结束。'],
  }),
  ...rowsOf('warn', {
    api_401_refresh_transient_failure: [
      '401 后刷新暂时失败',
      '业务接口返回 401，刷新因暂时故障失败，登录态保留。',
      '看 refreshError，检查用户网络和 exchange-token 接口。',
    ],
    api_401_retried_request_endpoint_unauthorized: [
      '单个接口拒绝有效令牌',
      '换新令牌后该接口仍返回 401，登录态保留。',
      '请后端核对 request.url 的权限校验。',
    ],
    auth_context_refresh_transient_failure: [
      '令牌到期，刷新暂时失败',
      'accessToken 已过期，刷新因暂时故障失败，登录态保留并自动重试。',
      '看 error 和 accessTokenRemainingMs，检查用户网络和 exchange-token 接口。',
    ],
    splash_preprocessing_timeout_continue: [
      '启动预处理超时，继续启动',
      '启动页预处理 10 秒内没有完成，App 带着登录态进入主页。',
      '看 userInfoElapsedMs 和 authGateReady，确认卡在用户信息还是登录校验。',
    ],
    api_service_logout_failed: ['服务端登出失败', '登出请求失败，本机登录态仍已清理。'],
    unknown: [
      '未知原因清理登录态',
      'clearAuthState 被调用时没有提供明确原因。',
      '搜索调用 clearAuthState 的位置，补充 reason。',
    ],
  }),
  ...rowsOf(undefined, {
    manual_me_page_logout: ['用户主动退出', '用户在“我的”页面点了退出登录。'],
    account_deactivation_success: ['账号已注销', '用户注销账号成功，登录态随之结束。'],
    account_deactivation_success_other_screen: [
      '账号已注销（注销页）',
      '用户在注销流程中确认注销成功，登录态随之结束。',
    ],
    api_service_logout_success: ['服务端登出成功', '服务端已登出，本机登录态随之清理。'],
    sign_out_called: ['通用退出登录', '调用 signOut 时没有传入更具体的原因。'],
  }),
};

/** Where a crash was caught. */
const CRASH_DIAGNOSTIC_SOURCES = rowsOf('error', {
  ui_error_boundary: [
    '界面渲染崩溃',
    '组件渲染或生命周期抛错，被 ErrorBoundary 捕获。',
    '优先看 componentTopFrame/componentStackFrames，再看 errorMessage 和 stackTopFrame。',
  ],
  global_script_error: [
    '全局脚本崩溃',
    '脚本抛出的错误没有被任何 ErrorBoundary 捕获，由全局监听记录。',
    '优先看 stackTopFrame、errorName/errorMessage 和 isFatal。',
  ],
  global_unhandled_promise_rejection: [
    '未处理 Promise 异常',
    'Promise rejection 没有被业务代码 catch，可能导致 App 崩溃或异常状态。',
    '看 errorMessage/stackTopFrame，定位未捕获的 async 调用链。',
  ],
  root_layout_initialization_failed: [
    '启动初始化失败',
    'RootLayout 初始化阶段抛错，App 可能停留在启动或协议页面，用户会感知为闪退或打不开。',
    '看 details.initializationStage、errorMessage 和 runtime/navigation。',
  ],
});

const CRASH_PREFIX = 'app_crash:';
const SIGN_OUT_PREFIX = 'sign_out:';

export const isCrashReason = (reason: string) => reason.startsWith(CRASH_PREFIX);
export const toCrashReason = (source: string) => CRASH_PREFIX + source;

/** The row of a code that has none. */
export const unknownRow = (
  kind: '诊断事件' | '退出原因' | '崩溃来源',
  code: string,
): DiagnosticReasonMeta => ({
  title: `${kind}: ${code}`,
  summary: `暂未配置可读说明的${kind}，请按 code 搜索触发点。`,
  nextStep: '结合 error、request、storeSnapshot、activeRequests 等字段定位上下文。',
});

export const getCrashSourceMeta = (source: string): DiagnosticReasonMeta =>
  CRASH_DIAGNOSTIC_SOURCES[source] ?? unknownRow('崩溃来源', source);

export function getKnownDiagnosticReasonMeta(reason: string): DiagnosticReasonMeta | undefined {
  if (isCrashReason(reason)) {
    const { title, likelyCause, nextStep } = getCrashSourceMeta(reason.slice(CRASH_PREFIX.length));
    return {
      title: `App 崩溃待补传: ${title}`,
      summary: `上次运行发生 App 崩溃，已保存 ${title} 日志，等待下次启动自动补传。`,
      likelyCause,
      nextStep,
      severity: 'error',
    };
  }
  const code = reason.startsWith(SIGN_OUT_PREFIX) ? reason.slice(SIGN_OUT_PREFIX.length) : reason;
  return AUTH_DIAGNOSTIC_REASONS[code];
}

export const getDiagnosticReasonMeta = (reason: string): DiagnosticReasonMeta =>
  getKnownDiagnosticReasonMeta(reason) ?? unknownRow('退出原因', reason);

const AUTO_UPLOAD_REASONS = [
  'auth_context_refresh_failure',
  'auth_context_refresh_transient_failure',
  'auth_set_token_failed',
  'splash_preprocessing_timeout_continue',
  ...[
    'splash_preprocessing_timeout',
    'splash_auth_gate_failed',
    'ensure_valid_token_failed',
    'ensure_valid_token_exception',
  ].flatMap((reason) => [reason, SIGN_OUT_PREFIX + reason]),
];

/** Whether the diagnostics of this reason are saved, to be uploaded without being asked for. */
export const shouldAutoUploadAuthDiagnostics = (reason: string | null | undefined): boolean =>
  !!reason && (reason.startsWith('api_401') || isCrashReason(reason) || AUTO_UPLOAD_REASONS.includes(reason));

const FAILURE_WORDS =
  /^unknown$|failed|failure|error|exception|timeout|abort|unauthorized|失败|异常|超时|中断/i;

/** Whether the reason tells of a failure. What people do on purpose leaves no diagnostics. */
export const shouldRecordFailureDiagnosticsForReason = (reason: unknown): boolean =>
  typeof reason === 'string' &&
  reason !== '' &&
  (shouldAutoUploadAuthDiagnostics(reason) || FAILURE_WORDS.test(reason));
