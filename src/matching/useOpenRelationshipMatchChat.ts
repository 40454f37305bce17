/*
 * Gives a screen its own RelationshipMatchChatOpening and tells it when the screen gains and loses
 * focus. Callers start with openChat and are rendered again as the opening's store changes.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useContext, useState } from 'react';
import { useStore } from 'zustand';
import { RelationshipMatchChatOpening } from './RelationshipMatchChatOpening';
import { RelationshipMatchChatSessionContext } from './RelationshipMatchChatSessionContext';

/** `openChat` stays the same as long as the screen. */
export function useOpenRelationshipMatchChat() {
  const router = useRouter();
  const sessionId = useContext(RelationshipMatchChatSessionContext);
  // Built on the first render only, so it keeps that render's session id and its own state until
  // the screen unmounts.
  const [opening] = useState(
    () => new RelationshipMatchChatOpening({ sessionId, push: (route) => router.push(route) }),
  );
  const { isOpeningChat, openingAssetId } = useStore(opening.state);
  useFocusEffect(
    useCallback(() => {
      opening.comeToFront();
      return () => opening.leaveFront();
    }, [opening]),
  );
  return { openChat: opening.openChat, isOpeningChat, openingAssetId };
}
