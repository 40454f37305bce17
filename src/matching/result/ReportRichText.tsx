import { useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { hasAnyHtml, hasMarkdownSyntax } from '@/rich-text/text/markup';

interface ReportRichTextProps {
  children: string;
  style?: StyleProp<TextStyle>;
}

export const hasReportRichText = (text: string): boolean => hasAnyHtml(text) || hasMarkdownSyntax(text);

/** A text that the server has written for a report. Most are plain, and then they cost no more than that. */
export function ReportRichText({ children, style }: ReportRichTextProps) {
  // Tables and pictures inside measure themselves by this place, not by the window.
  const [width, setWidth] = useState(0);
  if (!hasReportRichText(children)) return <Text style={[styles.plain, style]}>{children}</Text>;
  return (
    <View
      style={styles.box}
      onLayout={({ nativeEvent }) => {
        const measured = Math.round(nativeEvent.layout.width);
        if (measured > 0) setWidth(measured);
      }}
    >
      {width > 0 && (
        <MarkdownCustom
          type={TextEnum.Body_small}
          style={{ text: StyleSheet.flatten(style) }}
          contentWidth={width}
          cacheStaticContent
        >
          {children}
        </MarkdownCustom>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  plain: { fontSize: 14, lineHeight: 24 },
  box: { width: '100%', minWidth: 0, flexShrink: 1 },
});
