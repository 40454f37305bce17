// What the simulated phone needs of the app. Each launch loads it anew.
export { connectApiService } from '@/auth/session/lifecycle';
export { signOutLocally } from '@/auth/AuthSignOut';
export { setToken } from '@/auth/session/tokens';
export { ChatSession } from '@/chat/engine/ChatSession';
export * from '@/chat/engine/messageSyncFence';
export { isChatSendRecoveryActive } from '@/chat/engine/stream/SendRecovery';
export { unsentQuestions } from '@/chat/engine/unsent/unsentQuestions';
export { useAgentsStore } from '@/chat/engine/useAgentsStore';
export { lastUserIsForgotten } from '@/core/session/forgetUser';
export { getToken, saveToken } from '@/core/session/TokenStorage';
export { useAuthStore } from '@/core/session/useAuthStore';
export { useUserStore } from '@/core/session/useUserStore';
export { playAppStateChange } from '@/platform/appState';
export { device } from '@/platform/device';
export { keyValue } from '@/platform/keyValue';
export { Reveal } from '@/rich-text/typewriter/Reveal';
export { bootstrapThreads } from '@/shell/home/threadBootstrap';
export { registerSignOut } from '@/shell/signOut';
