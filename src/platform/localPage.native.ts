import { Asset } from 'expo-asset';
import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';
import { Directory, File, Paths } from 'expo-file-system';
import type { PageWithDiagramScript } from './localPage';

/**
 * A page given as text may not load files, on either system. So the page lies beside its script, in a folder that holds
 * nothing else, and may read that folder only.
 */
export const pageWithDiagramScript: PageWithDiagramScript = async (build) => {
  const folder = new Directory(Paths.cache, 'diagrams');
  folder.create({ intermediates: true, idempotent: true });
  await (scriptCopied ??= copyScript(folder).catch((error: unknown) => {
    scriptCopied = undefined;
    throw error;
  }));
  const html = build({ address: SCRIPT });
  const page = new File(folder, `${await digestStringAsync(CryptoDigestAlgorithm.SHA256, html)}.html`);
  if (!page.exists) page.write(html);
  return { uri: page.uri, readableFolder: folder.uri };
};

const SCRIPT = 'mermaid.min.js';
let scriptCopied: Promise<void> | undefined;

async function copyScript(folder: Directory) {
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- a file, not a module
  const asset = Asset.fromModule(require('../../build/mermaid.min.ecma'));
  const { localUri } = await asset.downloadAsync();
  if (!localUri) throw new Error('The diagram script has no file');
  const target = new File(folder, SCRIPT);
  // Another version of the app may have left its own.
  if (target.exists) target.delete();
  await new File(localUri).copy(target);
}
