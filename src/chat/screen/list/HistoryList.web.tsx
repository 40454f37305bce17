import { useEffect, useRef, useState } from 'react';
import { createBottomScroller, type BottomScroller } from '@/platform/bottomScroller';
import { CHAT_LIST_TOP_PADDING, type HistoryListProps } from './listContext';
import { ListRow, ROW_ID_PREFIX } from './MessageRow';
import { getListKey } from './rowSignature';
import { WaitingTask } from './WaitingTask';

const BATCH = 10;
/** So many heights of the screen are drawn above what is seen. */
const HEIGHTS_AHEAD = 4;

/**
 * The conversation in a browser, in its natural order, drawn from its end upwards as far as the reader has come. What has
 * been drawn stays: browsers are quick with long pages, and people search and mark in them.
 */
export function HistoryList({ rows, scroll, end, beginning }: HistoryListProps) {
  const view = useRef<HTMLDivElement>(null);
  const scroller = useRef<BottomScroller>(null);
  const [drawnCount, setDrawnCount] = useState(BATCH);
  const drawn = rows.slice(0, drawnCount).reverse();
  const counts = useRef({ drawn: 0, all: 0 });

  useEffect(() => {
    if (!view.current) return undefined;
    const nextBatch = new WaitingTask();
    let seen = '';
    const created = createBottomScroller(view.current, ROW_ID_PREFIX, {
      keepsPlace: () => scroll.isSending || scroll.drawn.getState().keepsPlace,
      onScroll: scroll.onScroll,
      onResize: scroll.onContentSizeChange,
      onGrab: scroll.onDragBegin,
      onLetGo: scroll.onDragEnd,
      onLook(first, last, heightsAbove) {
        const { drawn: count, all } = counts.current;
        const newest = count - 1 - last;
        const oldest = count - 1 - first;
        if (seen !== `${newest} ${oldest}` && oldest >= newest) {
          scroll.onVisibleRows(Array.from({ length: oldest - newest + 1 }, (_, place) => newest + place));
        }
        seen = `${newest} ${oldest}`;
        if (heightsAbove < HEIGHTS_AHEAD && count < all) {
          nextBatch.after(32, () => setDrawnCount(count + BATCH));
        }
      },
    });
    scroller.current = created;
    scroll.attach(created);
    return () => {
      nextBatch.cancel();
      scroll.attach(null);
      created.detach();
    };
  }, [scroll]);
  useEffect(() => {
    counts.current = { drawn: drawn.length, all: rows.length };
    scroller.current?.settle();
  }, [drawn.length, rows.length]);

  return (
    <div ref={view} style={viewStyle}>
      <div style={contentStyle}>
        {beginning}
        <div style={rowsStyle}>
          {drawn.map((row) => (
            <ListRow key={getListKey(row)} item={row} />
          ))}
        </div>
        {end}
      </div>
    </div>
  );
}

const viewStyle = {
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column-reverse',
  overflowX: 'hidden',
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  overflowAnchor: 'none',
  scrollbarWidth: 'none',
} as const;

// No flexbox, which would lay out all that was ever said with each step of an answer below it.
const contentStyle = {
  flexShrink: 0,
  boxSizing: 'border-box',
  minHeight: '100%',
  paddingTop: CHAT_LIST_TOP_PADDING,
} as const;

const rowsStyle = { display: 'flex', flexDirection: 'column' } as const;
