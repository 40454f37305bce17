import { rowsOf, type DiagnosticTable } from './diagnosticRows';

/** The events that `logAuthDiagnostics` is called with. */
export const AUTH_DIAGNOSTIC_EVENTS: DiagnosticTable = {
  ...rowsOf('error', {
    auth_set_token_failed: [
      '保存登录令牌失败',
      '新的 accessToken 无法解析，客户端随即结束登录态。',
      '看 error、hasAccessToken、hasRefreshToken，核对登录或刷新接口返回的令牌。',
      '服务端返回的 accessToken 不是有效的 JWT。',
    ],
    auth_context_refresh_token_failed: [
      '刷新登录令牌失败',
      '登录模块用 refreshToken 换取新令牌时失败。',
      '看 refreshFailureKind：transient 为暂时故障，登录态保留；hard 为令牌被拒，登录态随即结束。',
      '网络或服务端故障，或 refreshToken 已过期、已被使用。',
    ],
    auth_context_handle_refresh_failure: [
      '令牌被拒，结束登录态',
      '刷新令牌被明确拒绝，登录模块开始清理登录态。',
    ],
    auth_get_user_info_failed: [
      '获取用户信息失败',
      '/rest/users/me 请求失败，登录态不受影响，界面沿用本机已有的用户信息。',
      '看 error 的 status 和 code 以及 durationMs，区分网络问题与服务端拒绝。',
    ],
    auth_check_status_failed: [
      '启动时恢复登录态失败',
      '读取本机保存的令牌或用户信息时出错，App 按内存中的状态继续运行。',
      '看 error 和 storeSnapshot，确认本机存储是否可读。',
    ],
    auth_sign_out_failed: [
      '退出登录未全部完成',
      '内存中的登录态已清空，但本机保存的令牌未能删除。',
      '看 error，确认安全存储是否可写；重启后旧登录态可能恢复。',
    ],
    auth_ensure_valid_token_sign_out: [
      '令牌到期且无法刷新',
      '检查令牌有效期时发现令牌已到期，又换不到新令牌，登录态结束。',
      '看 hadStoredRefreshToken：false 为本机没有 refreshToken，true 为 refreshToken 被拒。',
      '本机没有保存 refreshToken，或服务端已拒绝它。',
    ],
    auth_ensure_valid_token_exception: [
      '检查令牌有效期时出错',
      '检查过程抛出意外错误，客户端随即退出登录。',
      '看 error，确认出错的是读取存储、解析令牌还是刷新。',
    ],
    api_401_skip_auth_refresh: [
      '不参与刷新的接口返回 401',
      '返回 401 的是令牌交换接口，或声明了不刷新令牌的请求，登录态直接结束。',
      '看 request.url：若为 exchange-token，请后端核对该 refreshToken 的状态。',
      'refreshToken 已过期、已被使用或已被吊销。',
    ],
    api_401_retried_request_still_unauthorized: [
      '换新令牌后仍返回 401',
      '用新令牌重发的请求再次被拒，且新令牌确认无效，登录态结束。',
      '看 verificationResult 和 request.url，请后端核对该用户的账号和令牌。',
      '账号已停用，或服务端签发的令牌通不过自己的校验。',
    ],
    api_refresh_token_request_failed: [
      '令牌交换请求失败',
      'ApiService 向 exchange-token 换取新令牌失败。',
      '看 error 的 code 和 status 以及 durationMs：超时和 5xx 为暂时故障，400、401、403 为令牌被拒。',
    ],
    api_401_verify_current_token_unauthorized: ['校验确认令牌无效', '/rest/users/me 拒绝了刚换到的新令牌。'],
    splash_auth_gate_failed_sign_out: [
      '启动页登录校验出错',
      '启动页校验登录态时抛出意外错误，客户端退出登录后继续启动。',
      '看 error 和 storeSnapshot，定位校验中抛错的步骤。',
    ],
    splash_preprocessing_timeout_sign_out: [
      '启动预处理超时，退出登录',
      '启动页预处理没有按时完成，客户端清理了登录态。',
      '看 userInfoElapsedMs 和 storeSnapshot，确认卡在哪一步。',
      '慢网络、用户信息请求或令牌刷新拖住了启动。',
    ],
    splash_preprocessing_timeout_clear_auth_failed: [
      '启动超时后清理登录态失败',
      '启动预处理超时后，清理登录态的步骤出错。',
    ],
    splash_preprocessing_timeout_sign_out_failed: [
      '启动超时后退出登录失败',
      '启动预处理超时后，退出登录的流程出错。',
    ],
    auth_diagnostics_pending_upload_mark_failed: ['记录待补传诊断失败', '客户端尝试保存待补传日志时失败。'],
    auth_diagnostics_pending_upload_read_failed: ['读取待补传诊断失败', '客户端读取本地待补传日志时失败。'],
  }),
  ...rowsOf('warn', {
    auth_context_refresh_token_start: ['开始刷新登录令牌', '登录模块开始用 refreshToken 换取新令牌。'],
    auth_context_refresh_transient_failure: [
      '刷新令牌暂时失败',
      '网络或服务端暂时故障，登录态保留，稍后自动重试。',
      '看 error 和 accessTokenRemainingMs；若反复出现，检查用户网络和 exchange-token 接口。',
    ],
    auth_context_refresh_transient_ignored_signed_out: [
      '刷新失败时已退出登录',
      '刷新令牌暂时失败，但登录态已经不在，不再重试。',
    ],
    auth_context_refresh_retry_scheduled: [
      '已安排重试刷新令牌',
      '刷新令牌暂时失败，将在 retryDelayMs 毫秒后进行第 attempt 次重试。',
    ],
    auth_context_refresh_failure_already_cleared: [
      '刷新失败时登录态已被清理',
      '刷新令牌被拒，但别的流程已先结束登录态，这里不再处理。',
      '看 downstreamClearReason 和更早的 api_clear_auth_state_start，确认由谁清理。',
    ],
    auth_ensure_valid_token_recovery_pending: [
      '登录态恢复中',
      '令牌已到期而刷新暂时失败，登录态保留，等待重试。',
    ],
    auth_request_wait_for_token_recovery: [
      '请求等待令牌刷新',
      '请求需要登录而 accessToken 已过期，先换取新令牌再发送。',
    ],
    auth_request_blocked_recovery_pending: [
      '令牌未恢复，请求没有发出',
      '等待后 accessToken 仍然过期，请求以 AUTH_RECOVERY_PENDING 结束。',
    ],
    auth_get_user_info_discarded_auth_changed: [
      '丢弃过时的用户信息',
      '用户信息返回时登录态已经改变，结果没有采用。',
      '对比前后两个令牌的 fingerprint 和 subHash，确认期间是刷新、退出还是换了账号。',
    ],
    auth_get_current_token_refresh_attempt: [
      '读取令牌时开始刷新',
      '读取当前令牌时发现它已到期，先换取新令牌。',
    ],
    auth_sign_out_start: ['开始退出登录', '客户端开始清理登录态和该用户的数据。'],
    auth_sign_out_logout_api_failed: ['通知服务端登出失败', '登出请求没有成功，本机仍照常退出登录。'],
    auth_sign_out_no_refresh_token: [
      '退出时没有 refreshToken',
      '本机没有 refreshToken，不再通知服务端登出。',
    ],
    auth_ensure_valid_token_refresh_needed: [
      '令牌需要刷新',
      '检查发现 accessToken 已到期或即将到期，开始刷新。',
    ],
    api_unauthorized_detected: [
      '接口返回 401',
      '业务接口拒绝了当前 accessToken，ApiService 开始恢复登录态。',
      '看 request.url 和 authTokens，再按时间看后续 api_401_* 日志的结果。',
    ],
    api_401_access_token_getter_result: [
      '401 后读取现有令牌',
      '没有 refreshToken 可用，改向登录模块读取当前 accessToken。',
    ],
    api_401_wait_existing_refresh: ['等待进行中的刷新', '已有请求在刷新令牌，本请求共用它的结果。'],
    api_401_start_refresh: ['401 后开始刷新令牌', 'ApiService 开始用 refreshToken 换取新令牌。'],
    api_401_retry_original_request: ['用新令牌重发请求', '已换到新令牌，重新发送被拒的请求。'],
    api_clear_auth_state_start: ['开始清理登录态', 'ApiService 按 reason 所示的原因结束登录态。'],
    api_refresh_token_request_start: ['发出令牌交换请求', 'ApiService 向 exchange-token 请求新令牌。'],
    api_401_refresh_transient_failure: [
      '401 后刷新暂时失败',
      '网络或服务端暂时故障，没有换到新令牌，登录态保留。',
      '看 refreshError 和 refreshFailureKind，检查用户网络和 exchange-token 接口。',
    ],
    api_401_verify_current_token_start: [
      '开始校验新令牌',
      '重发的请求仍返回 401，改用 /rest/users/me 确认新令牌是否有效。',
    ],
    api_401_verify_current_token_success: [
      '校验确认令牌有效',
      '/rest/users/me 接受新令牌，401 只来自原来的接口。',
    ],
    api_401_verify_current_token_failed: [
      '令牌校验没有完成',
      '校验请求本身失败：暂时故障时保留登录态，其他错误按令牌无效处理。',
    ],
    api_401_retried_request_endpoint_unauthorized: [
      '只有该接口拒绝新令牌',
      '重发后仍返回 401，但没有证据表明新令牌无效，登录态保留。',
      '请后端核对 request.url 的权限校验。',
    ],
    http_cancel_request: ['取消一个请求', '客户端因故障按请求编号取消了一个进行中的请求。'],
    http_cancel_all_requests: [
      '取消全部请求',
      '客户端因故障取消了所有进行中的请求。',
      '看 reason 确认触发原因，看 activeRequests 确认受影响的接口。',
    ],
    http_cancel_request_by_url: ['按地址取消请求', '客户端因故障取消了地址匹配 urlPattern 的请求。'],
    http_cancel_request_by_tag: ['按标签取消请求', '客户端因故障取消了带有标签 tag 的请求。'],
    http_cancel_token_abort: ['调用方中止请求', '发起请求的代码因故障中止了它。'],
    http_request_timeout_abort: [
      '请求超时',
      '一次发送在时限内没有完成，客户端将其中止。',
      '看 url、timeout 和 ageMs，检查该接口的耗时和用户网络。',
    ],
    http_request_aborted_caught: [
      '请求被中止',
      '请求在得到结果前因故障被中止。',
      '看 cancelReason 和 url，再找同一 requestId 的取消或超时日志。',
    ],
    splash_preprocessing_timeout_continue: [
      '启动页 10 秒兜底放行',
      '启动页预处理 10 秒内没有完成，客户端记录诊断后继续进入主页，不清理登录态。',
      '看 userInfoElapsedMs、authGateReady、storeSnapshot，以及后续 auth_context_refresh_* 或请求恢复日志。',
      '启动预处理被慢网络、用户信息请求、配置请求或认证恢复流程卡住。',
    ],
    auth_diagnostics_pending_upload_marked: [
      '已记录待补传诊断',
      '客户端已把关键日志保存到本地，等待下次启动自动补传。',
    ],
    auth_diagnostics_pending_upload_start: [
      '开始自动补传诊断',
      'App 启动后发现本地有待补传日志，正在自动提交。',
    ],
    auth_diagnostics_pending_upload_failed: [
      '自动补传诊断失败',
      '本地待补传日志提交失败，会保留到后续启动再次尝试。',
    ],
    auth_diagnostics_pending_upload_full_body_failed: [
      '完整诊断补传失败',
      '带可读摘要的完整诊断体提交失败，客户端会尝试降级提交旧格式日志。',
      '看 error，确认后端是否暂未兼容完整诊断体字段。',
    ],
    crash_global_error_handler_unavailable: [
      '全局崩溃监听不可用',
      '当前运行环境没有提供全局错误处理入口，脚本崩溃不会被记录。',
    ],
    crash_unhandled_rejection_handler_install_failed: [
      'Promise 异常监听安装失败',
      '客户端安装 unhandledrejection 监听时失败。',
    ],
  }),
  ...rowsOf(undefined, {
    auth_set_token_success: ['登录令牌已保存', '新令牌已写入本机，并安排了下次刷新。'],
    auth_context_refresh_token_success: ['刷新登录令牌成功', '登录模块已换到新令牌。'],
    auth_refresh_timer_no_access_token: ['定时刷新停止', '定时检查时本机没有 accessToken，不再继续。'],
    auth_refresh_timer_check: ['定时检查令牌', '定时器检查 accessToken 的剩余时间，决定是否刷新。'],
    auth_get_user_info_skipped_no_auth: ['未登录，不取用户信息', '当前没有登录态，跳过用户信息请求。'],
    auth_get_user_info_start: ['开始获取用户信息', '客户端向 /rest/users/me 请求用户信息。'],
    auth_get_user_info_success: ['获取用户信息成功', '用户信息已返回并写入本机。'],
    auth_get_current_token_refresh_result: ['读取令牌时的刷新结果', '读取当前令牌时触发的刷新已经结束。'],
    auth_check_status_start: ['开始恢复登录态', '登录模块开始读取本机保存的令牌和用户信息。'],
    auth_check_status_authenticated: ['已恢复登录态', '本机保存的令牌可用，用户保持登录。'],
    auth_check_status_not_authenticated: ['启动时未登录', '本机没有保存的登录态。'],
    auth_sign_out_logout_api_result: ['服务端登出结果', '服务端已答复登出请求，结果见 responseCode。'],
    auth_sign_out_completed: ['退出登录完成', '登录态和该用户的数据已清理。'],
    auth_ensure_valid_token_start: ['开始检查令牌有效期', '登录模块开始确认 accessToken 是否仍可使用。'],
    auth_ensure_valid_token_skipped_not_initialized: [
      '登录态未就绪，跳过检查',
      '本机登录态还没有恢复完，暂不检查令牌。',
    ],
    auth_ensure_valid_token_no_previous_login: ['没有登录记录', '本机没有保存任何令牌，无需检查。'],
    auth_ensure_valid_token_valid: ['令牌有效', 'accessToken 的剩余时间充足，无需刷新。'],
    auth_ensure_valid_token_refresh_success: ['检查后刷新成功', 'accessToken 已到期，现已换到新令牌。'],
    auth_app_state_token_check_throttled: [
      '回到前台，跳过令牌检查',
      '距上次检查不足 5 秒，本次不再检查令牌。',
    ],
    auth_app_state_active_check_token: [
      '回到前台，检查令牌',
      'App 回到前台，开始检查 accessToken 的有效期。',
    ],
    api_set_auth_tokens: ['ApiService 采用新令牌', '后续请求改用恢复流程取得的新令牌。'],
    api_clear_auth_state_cancel_requests_done: [
      '已取消旧登录态的请求',
      '登录态结束，进行中的请求已全部取消。',
    ],
    api_refresh_token_request_success: ['令牌交换成功', 'exchange-token 返回了新令牌。'],
    splash_auth_gate_start: ['启动页开始校验登录态', '启动页等待登录模块确认令牌是否可用。'],
    splash_auth_gate_success: ['启动页登录校验完成', '登录校验已结束，启动继续。'],
    auth_diagnostics_pending_upload_success: [
      '自动补传诊断成功',
      '本地待补传日志已提交到后端，并已从本地删除。',
    ],
  }),
};
