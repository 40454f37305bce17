import type { Agent } from '@/chat/engine/types';
import { buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';

/** The name under which a picture of an agent is cached. A changed agent may have a new one under the same address. */
export const agentPictureKey = (
  kind: 'agent-avatar' | 'agent-avatar-large' | 'agent-cover' | 'agent-skill',
  { id, updatedAt }: Agent,
  address: string | undefined,
  /** Tells pictures of one kind apart. */
  part?: string,
) => buildAppImageCacheKey('public', kind, id, part, updatedAt || getStableImageCacheKeyPart(address));
