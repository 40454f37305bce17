/*
 * Draws a message as a card off the screen and reports when it can be photographed. An effect
 * first fetches the pictures of the message and the portrait, then looks frame by frame at a count
 * of pictures that are still awaited, and reports the key when the count is zero or the time is
 * up. Pictures inside the card raise and lower that count through PictureWatch. The card's view
 * goes to the owner by a ref callback, apart from the report.
 */
import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { offScreen } from '@/chart/share/offScreen';
import type { AgentMessage } from '@/chat/engine/types';
import { withinTime } from '@/core/util/withinTime';
import { AssetShareFooter } from '@/creations/share/AssetShareFooter';
import { prefetchAppImages } from '@/ui/media/AppImage';
import { PictureWatch } from '@/ui/media/awaitedPictures';
import { Portrait } from '@/ui/media/Portrait';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { WaitingTask } from '../list/WaitingTask';
import { messageDate } from './messageDate';
import { collectImageUrlsFromMessage, isHttpUrl, normalizeUrl } from './messageImages';

interface MessageShareCaptureProps {
  /** Without one nothing is drawn. */
  message: AgentMessage | null;
  /** Tells one picture from the next. */
  captureKey?: string;
  avatarUri?: string;
  /** The agent's name. */
  title: string;
  footerBrandText: string;
  footerTaglineText: string;
  /**
   * The width is what the card leaves inside its padding: a window of 390 gives a card of 358 and
   * a message of 326.
   */
  renderMessage: (message: AgentMessage, width: number) => ReactNode;
  onRefChange: (card: View | null) => void;
  /** All that it shows has been drawn, as far as it can be. */
  onCaptureReady: (captureKey: string) => void;
}

/**
 * Limits each fetch and, counted from the same start, the wait for drawing, so the two do not add
 * up. It stays below the 2400 ms that MessageShare allows for the card: a slow picture is left out
 * instead of failing the share.
 */
const LONGEST_WAIT_MS = 1400;
const PADDING = 16;

/** One message as a picture to share. It lies off the screen until it has been photographed. */
export function MessageShareCapture(props: MessageShareCaptureProps) {
  const { message, captureKey = '', avatarUri = '' } = props;
  // Calls the newest callback without being a dependency, so an owner that passes a new function
  // on each render does not restart the wait.
  const ready = useEffectEvent(props.onCaptureReady);
  // A ref, because the frames below read it and a change need not render anything.
  const awaitedPictures = useRef(0);
  // The outer function is the initializer and the inner one the value, which thus stays the same
  // for every render. A picture calls it when it begins to wait, and calls the returned function
  // once when it is done; a second call would cancel out another picture that is still awaited.
  const [awaitPicture] = useState(() => () => {
    awaitedPictures.current += 1;
    return () => {
      awaitedPictures.current -= 1;
    };
  });
  useEffect(() => {
    // Without a key the card is drawn but never reported.
    if (!message || !captureKey) return;
    let isCurrent = true;
    const frames = new WaitingTask();
    const deadline = Date.now() + LONGEST_WAIT_MS;
    // Looks again after each frame while pictures are awaited. Past the deadline it goes on with
    // whatever has been drawn.
    const photographWhenDrawn = () => {
      if (awaitedPictures.current > 0 && Date.now() < deadline) frames.afterFrames(1, photographWhenDrawn);
      // The pictures that have just come are drawn with the next frame.
      else frames.afterFrames(2, () => ready(captureKey));
    };
    const urls = collectImageUrlsFromMessage(message);
    if (isHttpUrl(avatarUri)) urls.push(normalizeUrl(avatarUri));
    // loadInTime turns failures into a value, so one broken address cannot keep the others from
    // being waited for. With no addresses this goes on at once.
    void Promise.all(urls.map(loadInTime)).then(() => {
      if (isCurrent) photographWhenDrawn();
    });
    // Both are needed: the flag stops a fetch that has not finished, and cancel stops frames
    // already asked for. Otherwise a card that has been replaced could still report its old key.
    return () => {
      isCurrent = false;
      frames.cancel();
    };
  }, [message, captureKey, avatarUri]);
  return (
    message && (
      <PictureWatch value={awaitPicture}>
        <ShareCard {...props} message={message} avatarUri={avatarUri} />
      </PictureWatch>
    )
  );
}

type ShareCardProps = MessageShareCaptureProps & { message: AgentMessage; avatarUri: string };

function ShareCard({ message, avatarUri, title, renderMessage, onRefChange, ...footer }: ShareCardProps) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const window = useWindowDimensions();
  // Turning the phone while the picture is taken must not change it.
  const [width] = useState(() => Math.max(220, Math.min(window.width - 32, 380)));
  return (
    <View {...offScreen}>
      <View
        ref={onRefChange}
        collapsable={false}
        style={[styles.card, { width, backgroundColor: BACKGROUND.SECONDEROOT }]}
      >
        <View style={styles.header}>
          <Portrait picture={avatarUri} name={title} size={avatarUri ? 42 : 36} letterStyle={styles.letter} />
          <Typography variant="h6" numberOfLines={1} style={styles.title}>
            {title}
          </Typography>
          <Text style={[styles.date, { color: TEXT.TERTIARY }]}>{messageDate(message.createdAt)}</Text>
        </View>
        <View style={[styles.rule, { backgroundColor: BORDER.PRIMARY }]} />
        <View style={styles.body}>{renderMessage(message, width - 2 * PADDING)}</View>
        <AssetShareFooter
          brandText={footer.footerBrandText}
          disclaimerText={footer.footerTaglineText}
          disclaimerColor={TEXT.QUATERNARY}
          horizontalPadding={0}
          paddingTop={40}
          paddingBottom={0}
        />
      </View>
    </View>
  );
}

/** Without the picture the card is photographed all the same. */
const loadInTime = (url: string): Promise<unknown> =>
  withinTime(LONGEST_WAIT_MS, prefetchAppImages(url)).catch(() => false);

const styles = StyleSheet.create({
  card: { borderRadius: 16, paddingHorizontal: PADDING, paddingVertical: 14 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 18 },
  letter: { fontSize: 16, fontWeight: '700' },
  title: { flex: 1 },
  date: { fontSize: 14 },
  rule: { height: 0.5, marginBottom: 8 },
  body: { minHeight: 40 },
});
