import { shareProfileRequest, profileRequestCache } from '@/chart/inChat/profileRequestCache';
import type { ProfileResources } from '@/chart/inChat/useProfileResource';
import { logFailure } from '@/core/logs/logFailure';
import { listenForReturn } from '@/core/util/listenForReturn';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import type { Conversation } from '../Conversation';
import { useAgentsStore } from '../useAgentsStore';

interface Parts {
  conversation: Conversation;
  /** What the cards of the chat know of profiles. */
  resources: ProfileResources;
  search?: typeof searchProfiles;
}

/** Asks for all the people of a conversation at once. Their cards wait for that in place of asking one by one. */
export class ProfileBatchFetch {
  private stopListening: (() => void)[] = [];

  constructor(private readonly parts: Parts) {}

  start(): void {
    const fetchUnlessSame = <T>(state: T, before: T, fields: readonly (keyof T)[]) => {
      if (fields.some((field) => state[field] !== before[field])) this.fetchMissing();
    };
    this.stopListening = [
      this.parts.conversation.subscribe((now, before) =>
        fetchUnlessSame(now, before, ['messages', 'agentId']),
      ),
      useAgentsStore.subscribe((now, before) => fetchUnlessSame(now, before, ['threadsByAgentId'])),
      listenForReturn(() => this.fetchMissing()),
    ];
    this.fetchMissing();
  }

  dispose(): void {
    for (const stop of this.stopListening) stop();
  }

  private fetchMissing(): void {
    const ids = this.missingIds();
    if (ids.length === 0) return;
    const fetched = this.fetch(ids);
    for (const id of ids)
      void shareProfileRequest(
        id,
        fetched.then(() => this.parts.resources.get(id)),
      );
  }

  private missingIds(): string[] {
    const { conversation, resources } = this.parts;
    const { agentId, messages } = conversation.getState();
    // Text that streams in changes the list many times a second, and brings nobody.
    if (messages.length === 0 || messages.at(-1)?.isStreaming) return [];
    const threads = useAgentsStore.getState().threadsByAgentId[agentId] ?? [];
    const mentioned = [
      ...messages.map(({ type, resource }) => (type === 'RESOURCE' ? resource : undefined)),
      ...threads.flatMap((thread) => thread.resources ?? []),
    ];
    const ids = mentioned.map((resource) => (resource?.type === 'PROFILE' && resource.id) || '');
    return [...new Set(ids)].filter((id) => id && !resources.has(id) && !profileRequestCache.has(id));
  }

  /** Without an answer nobody is known to be missing: the next change asks again. */
  private async fetch(ids: readonly string[]): Promise<void> {
    const { resources, search = searchProfiles } = this.parts;
    try {
      const query = { filter: { id: { $in: ids } }, pagination: { offset: 0, limit: ids.length } };
      const { code, data } = await search(query);
      if (code !== 1 || !Array.isArray(data?.results)) return;
      const found = new Map(data.results.map((profile) => [profile.id, profile]));
      // Whoever was edited or deleted meanwhile is there already, and newer.
      for (const id of ids) if (!resources.has(id)) resources.set(id, found.get(id) ?? null);
    } catch (error) {
      logFailure('批量查询 profiles 失败:', error);
    }
  }
}
