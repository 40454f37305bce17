import { memo, use, type ReactNode } from 'react';
import Animated from 'react-native-reanimated';
import { useStore } from 'zustand';
import type { AgentMessage } from '@/chat/engine/types';
import { outOfReach } from '@/ui/util/outOfReach';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { dimming } from './dimming';
import { column, RowLooksContext } from './listContext';
import { getListKey, getRenderSignature } from './rowSignature';
import { SmoothStreamingMessageLayout } from './SmoothStreamingMessageLayout';

/** A row of the list, which finds out by itself whether it has to be drawn anew. */
export const ListRow = memo(function ListRow({ item }: { item: AgentMessage }) {
  const looks = use(RowLooksContext);
  const outside = useStore(looks, (look) => look.getMessageRenderSignature?.(item));
  const dimmed = useStore(looks, (look) => look.isMessageDimmed?.(item) ?? false);
  return (
    <MessageRow
      item={item}
      messageKey={getListKey(item)}
      renderSignature={getRenderSignature(item, outside)}
      dimmed={dimmed}
      renderMessage={(message) => looks.getState().renderMessage?.(message)}
    />
  );
});

interface MessageRowProps {
  item: AgentMessage;
  messageKey: string;
  /** Changes when the row looks different, for whatever reason. */
  renderSignature: string;
  renderMessage: (message: AgentMessage) => ReactNode;
  dimmed: boolean;
}

const looksSame = (before: MessageRowProps, now: MessageRowProps) =>
  before.messageKey === now.messageKey &&
  before.renderSignature === now.renderSignature &&
  before.dimmed === now.dimmed &&
  before.renderMessage === now.renderMessage;

/** Drawing a message is dear. Most new records and new functions change nothing that can be seen. */
export const MessageRow = memo(function MessageRow({
  item,
  messageKey,
  renderMessage,
  dimmed,
}: MessageRowProps) {
  // The signature may be all that has changed, and the compiler doesn't know that the drawing depends on it.
  'use no memo';
  // The place of an awaited answer is held by a row of its own.
  const message = item.loading ? null : renderMessage(item);
  if (!message) return null;
  return (
    <Animated.View
      nativeID={ROW_ID_PREFIX + messageKey}
      style={[column, dimming(dimmed)]}
      {...outOfReach(dimmed)}
    >
      <PartBoundary resetKey={item}>
        {item.from === 'USER' ? (
          message
        ) : (
          <SmoothStreamingMessageLayout enabled={item.isStreaming === true}>
            {message}
          </SmoothStreamingMessageLayout>
        )}
      </PartBoundary>
    </Animated.View>
  );
}, looksSame);

/** By which a browser finds the row again that was being read. */
export const ROW_ID_PREFIX = 'message:';
