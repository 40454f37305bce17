import { useNavigation } from 'expo-router';
import { useEffect, useState } from 'react';
import type { SwipedRow } from '@/profiles/list/SwipedRow';
import { useBackPress } from '@/ui/overlay/useBackPress';
import type { ChatHistoryRow } from './chatHistoryRows';

/** Conversations are ticked to be deleted together. It ends with the way back, and when there are none left. */
export function useBatchDeletion(rows: readonly ChatHistoryRow[], isFocused: boolean, swiped: SwipedRow) {
  const navigation = useNavigation();
  const [ticked, setTicked] = useState<readonly string[] | null>(null);
  const isActive = ticked !== null && rows.length > 0;
  const ids = new Set(rows.map(({ threadId }) => threadId));
  const selection = isActive ? ticked.filter((id) => ids.has(id)) : [];

  const end = () => {
    setTicked(null);
    swiped.closeOpen();
  };
  // Otherwise what has left the list would come back with its tick.
  if (ticked !== null && rows.length === 0) setTicked(null);
  else if (ticked !== null && selection.length < ticked.length) setTicked(selection);

  useBackPress(isActive && isFocused, end);
  useEffect(() => {
    // Swiping back would lose the ticks without a word.
    navigation.setOptions({ gestureEnabled: !isActive, headerBackButtonMenuEnabled: false });
  }, [isActive, navigation]);

  return {
    isActive,
    selection,
    begin: () => {
      swiped.closeOpen();
      setTicked([]);
    },
    end,
    selectAll: (isSelected: boolean) => setTicked(isSelected ? [...ids] : []),
    // The same for all drawings, or each tick would draw every row.
    toggle: useState(
      () => (id: string) =>
        setTicked((held) => held && (held.includes(id) ? held.filter((one) => one !== id) : [...held, id])),
    )[0],
  };
}
