import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { ChatSession } from '@/chat/engine/ChatSession';
import { getRelationshipMatchAssetIds } from '@/chat/engine/edits/rowStates';
import { findThread } from '@/chat/engine/threadLists';
import { useTranslation } from '@/i18n/useTranslation';
import ToastManager from '@/ui/overlay/ToastManager';
import { useLatest } from '@/ui/util/useLatest';
import { AssetDetail } from './messages/AssetDetail';

/** Opens what the agent has made: a document in its sheet, a match on its own screen. */
export function useAssetDetail({ conversation }: ChatSession) {
  const params = useLocalSearchParams<{ returnToRelationshipMatchId?: string | string[] }>();
  const [returnToRelationshipMatchId] = [params.returnToRelationshipMatchId].flat();
  const router = useRouter();
  const { getTranslation } = useTranslation();

  const openMatch = useLatest((id: string) => {
    // Who came from this very match goes back to it.
    if (id === returnToRelationshipMatchId && router.canGoBack()) return router.back();
    const { threadId } = conversation.getState();
    router.push({
      pathname: '/relationship/[id]',
      params: { id, ...(threadId && { returnToAgentChatThreadId: threadId }) },
    });
  });
  const tellFailure = useLatest((textKey: string) => void ToastManager.show(getTranslation(textKey)));
  const [assetDetail] = useState(
    () =>
      new AssetDetail({
        isKnownMatch(id) {
          const { entry, agentId, threadId } = conversation.getState();
          return getRelationshipMatchAssetIds(entry, findThread(agentId, threadId)).has(id);
        },
        openMatch: (id) => openMatch.current(id),
        onFailure: (textKey) => tellFailure.current(textKey),
      }),
  );
  useEffect(() => () => assetDetail.dispose(), [assetDetail]);

  const { visible, isLoading, shown } = useStore(assetDetail.state);
  return {
    assetDetail,
    shownAsset: {
      visible,
      isLoading,
      content: shown?.appScreen ?? '',
      locale: shown?.locale,
      downloadImageUrl: shown?.assetUrl,
      assetId: shown?.assetId,
      assetType: shown?.assetType,
      onClose: assetDetail.close,
    },
  };
}
