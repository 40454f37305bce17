import { useEffect, type ComponentType } from 'react';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import { bootstrapHomeAgents } from './homeAgents';

/**
 * For screens of agents. The home screen loads those, but a browser can open such a screen without it, and for guests
 * the splash screen loads none.
 */
export function withAgents<Props extends object>(Screen: ComponentType<Props>) {
  return function ScreenWithAgents(props: Props) {
    const { language } = useTranslation();
    const isStarted = useBootstrapStore(({ preprocessingComplete }) => preprocessingComplete);
    useEffect(() => {
      const hasAgents = useAgentsStore.getState().listData.length > 0;
      if (isStarted && !hasAgents) void bootstrapHomeAgents({ language });
    }, [isStarted, language]);
    return <Screen {...props} />;
  };
}
