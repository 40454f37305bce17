import { useLayoutEffect, useRef } from 'react';
import type { FlatList } from 'react-native';
import { useStore } from 'zustand';
import type { ProfilePager } from './ProfilePager';

/** For the list that shows the pager's profiles: what a search or another order brings is read from the top. */
export function useListFromTop(pager: ProfilePager) {
  const list = useRef<FlatList>(null);
  const listNumber = useStore(pager.activity, (activity) => activity.listNumber);
  const shown = useRef(listNumber);
  useLayoutEffect(() => {
    // A new list stands at its top already, and to scroll it would cost a layout of its own.
    if (shown.current === listNumber) return;
    shown.current = listNumber;
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [listNumber]);
  return list;
}
