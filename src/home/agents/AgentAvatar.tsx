/*
 * Draws the picture of an agent. Without an avatar no cache key is made, and a missing agent is
 * drawn from the fallback alone.
 */
import type { Agent } from '@/chat/engine/types';
import { Portrait } from '@/ui/media/Portrait';
import { agentPictureKey } from './agentPictureKey';

interface AgentAvatarProps {
  agent: Agent | null | undefined;
  /** Its first letter stands in for a missing picture. */
  fallback: string;
  size: number;
}

export const AgentAvatar = ({ agent, fallback, size }: AgentAvatarProps) => (
  <Portrait
    picture={agent?.avatar}
    cacheKey={agent?.avatar && agentPictureKey('agent-avatar', agent, agent.avatar)}
    name={fallback}
    size={size}
  />
);
