// Two in-depth reports draw a chart of their own in one place. It gets the app's look instead of whatever was written.
import { radarChartConfig, xyChartConfig } from '@/rich-text/diagrams/chartSettings';
import type { Report } from './types';

const DIAGRAM = /```mermaid\n([\s\S]*?)\n```/g;

/** `place`: of the paragraph in its report. */
export function dressDiagrams(type: Report['type'], place: number, text: string): string {
  if (!text) return text;
  if (type === 'LIFE' && place === 5) {
    return text.replace(DIAGRAM, (block, source: string) =>
      source.includes('xychart-beta') ? fenced(withXySettings(source)) : block,
    );
  }
  if (type === 'CAREER' && place === 2) {
    return text.replace(DIAGRAM, (block, source: string) =>
      source.startsWith('radar-beta') ? fenced(radarChartConfig() + source) : block,
    );
  }
  return text;
}

function withXySettings(source: string): string {
  const start = source.indexOf('xychart-beta');
  const head = source.slice(0, start);
  const body = head.includes('---') && head.includes('config:') ? source.slice(start) : source;
  return `${xyChartConfig().trim()}${body.startsWith('\n') ? '' : '\n'}${body}`;
}

const fenced = (source: string) => `\`\`\`mermaid\n${source}\n\`\`\``;
