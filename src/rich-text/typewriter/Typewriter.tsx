import {
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
  type ReactElement,
  type ReactNode,
  type Ref,
} from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { languageCodeMap } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { appStateEvents } from '@/platform/appState';
import { device } from '@/platform/device';
import { drawTransMarkup } from './drawTransMarkup';
import { Reveal, type RevealOptions } from './Reveal';
import { truncateTransMarkup } from './transMarkup';
import { resolveTextInput } from './typedText';

/** For owners whose text arrives piece by piece. */
export interface TypewriterHandle {
  start(): void;
  append(chunk?: string): void;
  /** Settles once all is shown. */
  end(): Promise<void>;
  clear(): void;
}

interface TypewriterProps extends Partial<RevealOptions> {
  /** A text or a `<Trans>`; another one goes on from what both have in common. */
  text?: string | ReactElement;
  /** Draws what is shown so far, in place of a plain text. `rich` is there for a `<Trans>` with spans. */
  render?: (shown: string, rich: ReactNode) => ReactNode;
  textStyle?: StyleProp<TextStyle>;
  /** Without it nothing is seen, and the text goes on all the same. */
  active?: boolean;
  ref?: Ref<TypewriterHandle>;
}

/** Types a text, faster while much is hidden. */
export default function Typewriter({
  text,
  intervalMs = 30,
  charsPerTick = 1,
  onComplete,
  onDisplayTextChange,
  render,
  textStyle,
  active = true,
  ref,
}: TypewriterProps) {
  const lng = languageCodeMap[useTranslation().language];
  const isStill = useReducedMotion();
  const [reveal] = useState(() => new Reveal());
  const shown = useSyncExternalStore(reveal.subscribe, reveal.getShown, reveal.getShown);

  // A missing text leaves the last one standing.
  const [typed, setTyped] = useState(text);
  if (text !== typed && resolveTextInput(text, lng).plainText !== undefined) setTyped(text);
  const { plainText, rich } = resolveTextInput(typed, lng);

  useLayoutEffect(() => {
    reveal.configure({ intervalMs, charsPerTick, onComplete, onDisplayTextChange });
  });
  useImperativeHandle(
    ref,
    () => ({
      start: () => reveal.reset(),
      append: (chunk) => reveal.append(chunk),
      end: () => reveal.end(),
      clear: () => reveal.reset(),
    }),
    [reveal],
  );
  useEffect(() => {
    const follow = () => reveal.setInstant(isStill || device.appState() !== 'active');
    follow();
    const stopListening = appStateEvents.listen(follow);
    return () => {
      stopListening();
      reveal.stop();
    };
  }, [reveal, isStill]);
  useEffect(() => {
    if (plainText !== undefined) reveal.setText(plainText);
  }, [reveal, plainText]);

  if (!active) return <View style={styles.unseen} />;
  const richNode = rich && drawTransMarkup(truncateTransMarkup(rich.markup, shown.length), rich.components);
  return render ? render(shown, richNode) : <Text style={textStyle}>{richNode ?? shown}</Text>;
}

const styles = StyleSheet.create({
  unseen: { position: 'absolute', left: -9999, width: 0, height: 0, opacity: 0, pointerEvents: 'none' },
});
