import { useLayoutEffect, useRef } from 'react';
import type { FlatList } from 'react-native';
import { useStore } from 'zustand';
import type { ProfilePager } from './ProfilePager';

/** For the list that shows the pager's profiles: what a search or another order brings is read from the top. */
export function useListFromTop(pager: ProfilePager) {
  const list = useRef<FlatList>(null);
  const listNumber = useStore(pager.activity, (activity) => activity.listNumber);
  useLayoutEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [list, listNumber]);
  return list;
}
