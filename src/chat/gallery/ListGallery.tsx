/*
 * Feeds the chat list with invented messages and plays a conversation on it with timers instead of
 * a server. A question, typed or picked, adds its own row and a loading row; after a delay
 * `hasText` turns true, the effect hands the prepared reply to the stream, and the text that the
 * list reports back takes the place of the loading row, growing with each report. Once the stream
 * has ended, `thinking` is 'end' again and the next question is accepted. Scrolling far enough
 * into the past puts older messages in front.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { Answer } from '@/rich-text/Answer';
import { samples } from '@/rich-text/gallery/samples';
import { Question } from '@/rich-text/Question';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { ThinkingState } from '../engine/Conversation';
import type { StreamDisplay } from '../engine/sending';
import type { AgentMessage } from '../engine/types';
import { AgentChatList, type AgentChatListHandle } from '../screen/list/AgentChatList';

const PAGE = 100;
const QUESTIONS = [
  'What does this year bring?',
  'And my work?',
  'Tell me more about the element that I lack',
];

/**
 * The list of a chat without the chat, for those who work on how it moves. `/conversation?rows=2000` begins with so many
 * messages; whatever is asked gets an answer bit by bit (a short one to "briefly", and one that takes its time to
 * "report"), and more of the past comes in at the top.
 */
export default function ListGallery() {
  const { rows = '40' } = useLocalSearchParams<{ rows?: string }>();
  const { colors } = useTheme();
  const { language } = useTranslation();
  const answer = samples[language === 'vi' || language === 'zh_cn' ? language : 'en'].answer;
  // Built on the first render only, so a later change of `rows` has no effect. The parameter is a
  // string; one that is no number becomes NaN, which gives an empty list.
  const [messages, setMessages] = useState(() => inventPast(0, Number(rows), answer));
  const [thinking, setThinking] = useState<ThinkingState>('end');
  const [hasText, setHasText] = useState(false);
  const [isLoadingMore, setIsLoadingMore] = useState(false);
  const [isEditing, setIsEditing] = useState(false);
  const list = useRef<AgentChatListHandle>(null);
  const stream = useRef<StreamDisplay>(null);
  const forceStick = useRef(false);
  // In refs, since neither is drawn: typing renders nothing anew, and the effect reads the reply
  // of the latest question without depending on it.
  const text = useRef('');
  const reply = useRef('');

  // The typewriter comes with the first text.
  useEffect(() => {
    // The effect also runs on mount and when `hasText` falls back to false; both times there is
    // nothing to stream.
    if (!hasText || !stream.current) return;
    stream.current.start();
    stream.current.append(reply.current);
    void stream.current.end().then(() => {
      setThinking('end');
      setHasText(false);
      // Rows that aren't streaming are passed on as the same objects, so only the finished answer
      // changes.
      setMessages((shown) => shown.map((row) => (row.isStreaming ? { ...row, isStreaming: false } : row)));
    });
  }, [hasText]);

  const ask = (question: string) => {
    // One question at a time: a second one would overwrite the reply and put its rows behind the
    // answer that is still growing.
    if (thinking !== 'end' || !question.trim()) return;
    const time = Date.now();
    // The short reply is what stands before the first '###' of the sample.
    reply.current = question.includes('briefly') ? answer.slice(0, answer.indexOf('###')) : answer;
    list.current?.prepareForSendScroll();
    forceStick.current = true;
    // The loading row has to be the last one, because `showText` replaces whatever is last.
    setMessages((shown) => [
      ...shown,
      { from: 'USER', type: 'TEXT', text: question, clientId: `local_user_gallery_${time}_0_abcdef` },
      {
        from: 'AI',
        loading: true,
        loadingKind: question.includes('report') ? 'instruction' : 'default',
        id: `loading_${time}`,
      },
    ]);
    setThinking('init');
    setTimeout(
      () => {
        setThinking('output');
        setHasText(true);
      },
      question.includes('report') ? 6000 : 1200,
    );
  };
  const showText = (shownText: string) =>
    setMessages((shown) => {
      // On the first text the last row is the loading one, which gives way to a row with a new
      // client id. Later calls find the streaming row and keep its id, so that it stays the same
      // row while its text grows.
      const last = shown.at(-1);
      const isFirst = !last?.isStreaming;
      const clientId = isFirst ? `local_streaming_${Date.now()}` : last.clientId;
      const row: AgentMessage = { from: 'AI', type: 'TEXT', text: shownText, clientId, isStreaming: true };
      return [...shown.slice(0, -1), row];
    });
  const loadOlder = () => {
    setIsLoadingMore(true);
    setTimeout(() => {
      // The length is read when the timer fires, so rows that were added meanwhile count as known
      // and no message number is given out twice.
      setMessages((shown) => [...inventPast(shown.length, PAGE, answer), ...shown]);
      setIsLoadingMore(false);
    }, 800);
  };

  return (
    <View style={[styles.screen, { backgroundColor: colors.BACKGROUND.SECONDEROOT }]}>
      <ScreenHeader title={`${messages.length} messages`} />
      <View style={styles.list}>
        <AgentChatList
          ref={list}
          data={messages}
          thinking={thinking}
          hasStreamingText={hasText}
          hasSentMessage
          questions={QUESTIONS}
          isLoadingMore={isLoadingMore}
          messageFocusActive={isEditing}
          isMessageDimmed={() => isEditing}
          streamRef={stream}
          forceStickToBottomRef={forceStick}
          onStreamingTextDisplay={showText}
          quickQuestionPress={ask}
          onViewableItemsChanged={({ viewableItems }) => {
            // Indexes count from the newest message, so the highest visible one is the oldest.
            // With 40 messages, loading starts when index 37 comes into view. If nothing is
            // visible, the maximum is -Infinity and nothing is loaded.
            const oldest = Math.max(...viewableItems.map(({ index }) => index));
            if (!isLoadingMore && oldest >= messages.length - 3) loadOlder();
          }}
          renderMessage={drawMessage}
        />
      </View>
      <View style={styles.composer}>
        <TextInput
          accessibilityLabel="Question"
          placeholder="Ask"
          onChangeText={(typed) => {
            text.current = typed;
          }}
          onSubmitEditing={() => ask(text.current)}
          style={[styles.input, { borderColor: colors.BORDER.SECONDARY }]}
        />
        <NativePressable onPress={() => setIsEditing(!isEditing)} style={styles.button}>
          <Typography variant="b3">dim</Typography>
        </NativePressable>
      </View>
    </View>
  );
}

/** How often a message was drawn, for measurements. */
const drawn = { count: 0 };
// The object itself is shared, so its `count` can be read, or set back to 0, from outside at any
// time.
Object.assign(globalThis, { drawnMessages: drawn });

/**
 * Defined outside the component, so that the list gets the same function on every render.
 */
function drawMessage({ from, text = '', isStreaming }: AgentMessage) {
  drawn.count++;
  return (
    <View style={from === 'USER' ? styles.question : styles.answer}>
      {from === 'USER' ? (
        <Question content={text} />
      ) : (
        <Answer content={text} deferRichBlockRendering={isStreaming} />
      )}
    </View>
  );
}

/** Questions and answers of very different lengths; `known` are younger. */
function inventPast(known: number, count: number, answer: string): AgentMessage[] {
  const paragraphs = answer.split('\n\n');
  return Array.from({ length: count }, (_, place): AgentMessage => {
    // Numbers fall towards the present: 40 messages with none known run from 40 down to 1, and the
    // next page of 100 from 140 down to 41. Ids made from them therefore stay unique.
    const number = known + count - place;
    const id = `message_${number}`;
    if (number % 2 === 0) return { id, from: 'USER', type: 'TEXT', text: `Question ${number}` };
    // Numbers 1, 15, 29 and so on get the whole sample, other answers one to three paragraphs: 3
    // gets one, 7 two and 5 three. As the length depends on the number alone, the same rows come
    // out each time for the same sample.
    const length = number % 14 === 1 ? paragraphs.length : 1 + (number % 3);
    return {
      id,
      from: 'AI',
      type: 'TEXT',
      text: `Answer ${number}\n\n${paragraphs.slice(0, length).join('\n\n')}`,
    };
  });
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { flex: 1, paddingHorizontal: 24, paddingTop: 10 },
  question: { alignItems: 'flex-end', marginBottom: 16 },
  answer: { marginBottom: 16 },
  composer: { flexDirection: 'row', gap: 8, padding: 12 },
  input: { flex: 1, height: 44, borderWidth: 1, borderRadius: 8, paddingHorizontal: 12 },
  button: { minWidth: 44, alignItems: 'center', justifyContent: 'center' },
});
