import type { ImageRequireSource } from 'react-native';
import type { Agent, LocalizedText } from '@/chat/engine/types';
import type { MinimumAppVersions } from '@/core/config/appVersion';
import type { LanguageEnum } from '@/i18n/languages';
import type { HomeShortcut } from '../featureConfig/homeFeatureConfig';
import { pickText } from '../featureConfig/localizedTexts';

export interface Banner {
  /** Unique in its list. */
  key: string;
  title: string;
  image: string | ImageRequireSource;
  /** A route of the app; may be empty. */
  link: string;
  minAppVersion?: MinimumAppVersions;
}

interface Known {
  language: LanguageEnum;
  agents: readonly Agent[];
  /** Of the home profile. */
  profileId: string | undefined;
}

/** The shortcuts that can be shown now. What leads to an unknown agent, or to the chart of nobody, waits. */
export function bannersOf(
  shortcuts: readonly HomeShortcut[],
  { language, agents, profileId }: Known,
): Banner[] {
  return shortcuts.flatMap(({ img: image, minAppVersion, ...texts }, index) => {
    const title = textIn(texts.title, language);
    const link = textIn(texts.link, language);
    const agentId = chatLink(link)?.agentId;
    if (!image || (!title && !link)) return [];
    if (isDashboardLink(link) && !profileId) return [];
    if (agentId !== undefined && !agents.some(({ id }) => id === agentId)) return [];
    return { key: `${link || title || 'shortcut'}-${index}`, title, image, link, minAppVersion };
  });
}

export const isDashboardLink = (link: string) => link.startsWith('/ai/reports/dashboard');

/** What a link into a conversation asks for; `undefined` for any other link. */
export function chatLink(link: string): { agentId: string; question: string; skillId: string } | undefined {
  if (!link.startsWith('/ai/reports/agentChat')) return undefined;
  const query = new URLSearchParams(link.split('?')[1]);
  const read = (name: string) => query.get(name) ?? '';
  return { agentId: read('agent'), question: read('q'), skillId: read('skill') };
}

/** Vietnamese stands in for no other language here. */
const OTHERS = ['en', 'zh', 'zh-TW', 'ja', 'ko'];

const textIn = (texts: string | LocalizedText, language: LanguageEnum): string => {
  if (typeof texts === 'string') return texts;
  // Some records name simplified Chinese as the app does.
  return pickText(texts, language, language === 'zh_cn' ? ['zh-CN', 'zh_cn', ...OTHERS] : OTHERS);
};
