import { Asset } from 'expo-asset';
import type { PageWithDiagramScript } from './localPage';

/** The page has no origin, and not every server answers such a page. The app asks in its place, once for all of them. */
export const pageWithDiagramScript: PageWithDiagramScript = async (build) => {
  script ??= fetchScript().catch((error: unknown) => {
    script = undefined;
    throw error;
  });
  return { html: build({ text: await script }) };
};

let script: Promise<string> | undefined;

async function fetchScript() {
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- a file, not a module
  const { uri } = Asset.fromModule(require('../../build/mermaid.min.ecma'));
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`The diagram script answers with ${response.status}`);
  return response.text();
}
