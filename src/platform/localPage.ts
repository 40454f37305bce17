import type { WebFrameProps } from './webFrame';

export type PageSource = WebFrameProps['source'];

/** The script that draws diagrams, which the app brings along: where the page finds it, or the script itself. */
export interface ScriptCopy {
  address?: string;
  text?: string;
}

/** A page that can use the diagram script. `build` writes it. Fails where the script can't be had. */
export type PageWithDiagramScript = (build: (script: ScriptCopy) => string) => Promise<PageSource>;

export const pageWithDiagramScript: PageWithDiagramScript = async (build) => ({ html: build({}) });
