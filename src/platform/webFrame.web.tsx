import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { FRAME_RIGHTS, framedPage, postedText } from './framedPage';
import { addressToRead } from './localPages';
import type { WebFrameProps } from './webFrame';

export function WebFrame({
  source,
  title,
  scriptBeforeContent,
  onMessage,
  onLoadEnd,
  onError,
  isForeign = false,
  style,
  testID,
}: WebFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const html = 'html' in source ? source.html : undefined;
  const baseUrl = 'html' in source ? source.baseUrl : undefined;
  // Another record would load the page anew.
  const page = useMemo(
    () => (html === undefined ? undefined : framedPage({ html, baseUrl, scriptBeforeContent })),
    [html, baseUrl, scriptBeforeContent],
  );

  const receive = useEffectEvent((event: MessageEvent) => {
    // Any window may post to this one: only this frame's own page is heard.
    if (event.source === null || event.source !== frame.current?.contentWindow) return;
    const text = postedText(event.data);
    if (text !== null) onMessage?.(text);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  return (
    <View style={[styles.box, style]} testID={testID}>
      <iframe
        ref={frame}
        title={title}
        {...(page === undefined
          ? {
              src: 'uri' in source ? addressToRead(source.uri) : '',
              sandbox: `${FRAME_RIGHTS} allow-same-origin`,
            }
          : { srcDoc: page, sandbox: isForeign ? 'allow-scripts' : FRAME_RIGHTS })}
        onLoad={onLoadEnd}
        onError={() => {
          onError?.({ reason: 'load', description: 'frame failed to load' });
          onLoadEnd?.();
        }}
        style={{ border: 0, flex: 1, width: '100%', height: '100%', colorScheme: 'light' }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ box: { flex: 1, overflow: 'hidden' } });
