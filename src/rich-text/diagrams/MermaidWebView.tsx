import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DiagramScript } from '@/core/config/RuntimeConfig';
import { useTranslation } from '@/i18n/useTranslation';
import { pageWithDiagramScript, type PageSource, type ScriptCopy } from '@/platform/localPage';
import { WebFrame } from '@/platform/webFrame';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { diagramPage, postedHeight } from './diagramPage';

interface MermaidWebViewProps {
  /** The diagram's source; settings may stand in front of it. */
  code: string;
  /** What the caller lays out for. The diagram fills whatever it is put in. */
  width?: number;
}

/** A diagram, drawn by a page of its own and as high as that page. */
export default function MermaidWebView({ code }: MermaidWebViewProps) {
  const { getTranslation } = useTranslation();
  const [height, setHeight] = useState(232);
  const [page, setPage] = useState<PageSource>();
  // The script that draws is large: on a slow device an empty box would look as if nothing came.
  const [isDrawn, setIsDrawn] = useState(false);
  useEffect(() => {
    let isShown = true;
    const build = (script: ScriptCopy) => diagramPage({ source: code, script, publicCopy: DiagramScript });
    pageWithDiagramScript(build)
      .catch((): PageSource => ({ html: build({}) }))
      .then((next) => isShown && setPage(next));
    return () => {
      isShown = false;
    };
  }, [code]);

  return (
    <View style={[styles.box, { height }]}>
      {page && (
        <WebFrame
          source={page}
          title={getTranslation('global:richText.diagram')}
          onMessage={(message) => {
            setIsDrawn(true);
            setHeight((current) => postedHeight(message) ?? current);
          }}
          phone={phoneSettings}
          style={styles.page}
        />
      )}
      {!isDrawn && <LoadingIndicator isLoading size={28} style={styles.waiting} />}
    </View>
  );
}

const phoneSettings = { scrollEnabled: false, automaticallyAdjustContentInsets: true };

const styles = StyleSheet.create({
  box: {
    width: '100%',
    marginVertical: 16,
    boxShadow: '0 4px 8px rgba(0, 0, 0, 0.1)',
    borderRadius: 6,
    // That of the page, which takes a moment to come.
    backgroundColor: '#f4e8d5',
  },
  waiting: { position: 'absolute', top: '50%', alignSelf: 'center', marginTop: -14, pointerEvents: 'none' },
  page: { width: '100%', borderRadius: 6, overflow: 'hidden', backgroundColor: 'transparent' },
});
