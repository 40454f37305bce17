import { StyleSheet } from 'react-native';
import WebView from 'react-native-webview';
import { links } from './links';
import { addressToRead } from './localPages';
import type { WebFrameProps } from './webFrame';

export function WebFrame({
  source,
  title,
  scriptBeforeContent,
  onMessage,
  onLoadEnd,
  onError,
  style,
  testID,
  phone,
}: WebFrameProps) {
  const readableFolder = 'uri' in source ? source.readableFolder : undefined;
  const isOfApp = 'html' in source || readableFolder !== undefined;
  return (
    <WebView
      source={'uri' in source ? { uri: addressToRead(source.uri) } : source}
      allowFileAccess={readableFolder !== undefined}
      allowingReadAccessToURL={readableFolder}
      originWhitelist={anyOrigin}
      accessibilityLabel={title}
      // Android enlarges the text of pages with the phone's font size, for which diagrams and documents aren't laid out.
      textZoom={isOfApp ? 100 : undefined}
      // The platform drops a script that doesn't end in a value.
      injectedJavaScriptBeforeContentLoaded={scriptBeforeContent && `${scriptBeforeContent}\n;true;`}
      onMessage={(event) => onMessage?.(event.nativeEvent.data)}
      onLoadEnd={() => onLoadEnd?.()}
      onShouldStartLoadWithRequest={({ url }) => {
        if (!/^(?:mailto|tel):/i.test(url)) return true;
        links.open(url).catch(() => {});
        return false;
      }}
      onError={(event) => {
        // The package would cover the app's own page with words in English. Those of a web page are all that people get.
        if (isOfApp) event.preventDefault();
        onError?.({ reason: 'load', description: event.nativeEvent.description });
      }}
      onHttpError={({ nativeEvent }) =>
        onError?.({ reason: 'http', description: `${nativeEvent.statusCode} ${nativeEvent.description}` })
      }
      onContentProcessDidTerminate={() => onError?.(terminated)}
      onRenderProcessGone={() => onError?.(terminated)}
      style={[styles.page, style]}
      testID={testID}
      {...phone}
    />
  );
}

const anyOrigin = ['*'];
const terminated = { reason: 'terminated', description: 'content process ended' } as const;
const styles = StyleSheet.create({ page: { backgroundColor: 'transparent' } });
