import { createContext, useContext, useLayoutEffect, useRef, type RefObject } from 'react';
import type { ScrollView, ScrollViewProps, View } from 'react-native';
import NoScrollBarScrollView from './NoScrollBarScrollView';

const Scroller = createContext<RefObject<ScrollView | null> | null>(null);

/** A page that can hold a part of it in its place; see `useHeldPlace`. */
export function HoldingScrollView(props: ScrollViewProps) {
  const scroller = useRef<ScrollView>(null);
  return (
    <Scroller value={scroller}>
      <NoScrollBarScrollView ref={scroller} {...props} />
    </Scroller>
  );
}

/**
 * For controls whose press changes the height of something above them: the finger finds them where they were. `part`
 * goes to the view around them, and `hold` is called just before the change.
 */
export function useHeldPlace() {
  const scroller = useContext(Scroller);
  const part = useRef<View>(null);
  const heldAt = useRef<number>(undefined);
  const page = () => scroller?.current?.getNativeScrollRef();
  // Before anything is drawn: nobody sees the part elsewhere.
  useLayoutEffect(() => {
    // To ask for more would have the whole page laid out.
    if (heldAt.current === undefined) return;
    const { scrollTop } = page() ?? {};
    if (scrollTop === undefined || !part.current) return;
    const way = part.current.getBoundingClientRect().top - heldAt.current;
    heldAt.current = undefined;
    if (way !== 0) scroller?.current?.scrollTo({ y: scrollTop + way, animated: false });
  });
  const hold = () => {
    if (page()) heldAt.current = part.current?.getBoundingClientRect().top;
  };
  return { part, hold };
}
