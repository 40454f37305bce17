/** The screens as Firebase Analytics lists them, by route. */
const SCREEN_NAMES: Readonly<Record<string, string>> = {
  '/': '首页',
  '/splash': '启动页',
  '/onboarding': '新用户引导',
  '/+not-found': '页面未找到',
  '/login': '登录',
  '/phoneLogin': '手机号登录',
  '/emailLogin': '邮箱登录',
  '/setPassword': '设置密码',
  '/resetPassword': '重置密码',
  '/profiles': '档案列表',
  '/home/dailyGuidance': '每日指引',
  '/home/almanac': '黄历',
  '/home/asset': '我的内容',
  '/home/ai': '发现智能体',
  '/home/chat': '历史对话',
  '/ai/home': '创建档案',
  '/ai/feed': '发现动态',
  '/ai/agentDetail': '智能体详情',
  '/ai/reports/dashboard': '八字报告',
  '/ai/reports/agentChat': '智能体对话',
  '/relationship': '关系合盘列表',
  '/relationship/create': '创建关系合盘',
  '/relationship/[id]': '关系合盘详情',
  '/me': '个人中心',
  '/me/invite': '邀请好友',
  '/me/settings/general': '通用设置',
  '/me/settings/other': '账号设置',
  '/me/settings/memory': '记忆管理',
  '/me/settings/profilesHistory': '档案管理',
  '/me/settings/bindPhone': '绑定手机号',
  '/me/settings/bindEmail': '绑定邮箱',
  '/me/settings/verifyCode': '身份验证',
  '/me/settings/changeLanguage': '语言设置',
  '/me/settings/theme': '外观设置',
  '/me/settings/deleteAccount': '注销账号',
  '/me/settings/deleteAccountSuccess': '注销成功',
  '/me/settings/feedback': '意见反馈',
  '/me/settings/feedbackSuccess': '反馈成功',
  '/me/settings/aboutUs': '关于岚衡',
  '/me/settings/aboutPolicy': '协议与政策',
  '/me/settings/termsPolicy': '用户协议',
  '/me/settings/privacyPolicy': '隐私政策',
  '/me/settings/hotUpdateTest': '热更新测试',
};
const MAX_NAME_LENGTH = 100;

/** The route without the router's groups and index files: "(home)/(tabs)/index" is "/". Parameters stay "[id]". */
export function screenRoute(path: string): string {
  const segments = path.split('/').filter((segment) => segment !== '' && segment !== 'index');
  return `/${segments.filter((segment) => !/^\(.*\)$/.test(segment)).join('/')}`;
}

export const screenName = (route: string) => SCREEN_NAMES[route] ?? route.slice(0, MAX_NAME_LENGTH);
