// What the server decides of the home screen: its quick actions, banners and recommended skills.
import type { ImageRequireSource } from 'react-native';
import type { LocalizedText } from '@/chat/engine/types';
import { parseMinimumAppVersion, type MinimumAppVersions } from '@/core/config/appVersion';
import { apiService } from '@/core/http/ApiService';
import type { RequestOptions } from '@/core/http/types';
import { isRecord, recordOf, textOf } from '@/core/util/json';
import type { LanguageEnum } from '@/i18n/languages';
import { parseTexts, pickText } from './localizedTexts';
import { parseAll, parseQuickActionTarget, type QuickActionTarget } from './quickActionTarget';

/**
 * Plain data under the server's own field names, so that a copy stored as JSON can go through
 * parseHomeFeatureConfig again. Renaming a field here would break that.
 */
export interface HomeFeatureConfig {
  schemaVersion: 1;
  version: string;
  updatedAt: string;
  quickActions: readonly QuickActionConfig[];
  featureCarousel: readonly CarouselItemConfig[];
  hotSkillGroups: readonly HotSkillGroupConfig[];
}

interface QuickActionConfig extends QuickActionTarget {
  title: LocalizedText;
  imageUrl: string;
}

/**
 * Unlike the picture of a quick action, imageUrl may be empty here; a banner isn't refused for it.
 */
interface CarouselItemConfig {
  imageUrl: string;
  title: LocalizedText;
  /** Routes of the app. */
  link: LocalizedText;
  /**
   * Left out altogether when the server sets no minimum.
   */
  minAppVersion?: MinimumAppVersions;
}

interface HotSkillGroupConfig {
  title: LocalizedText;
  items: readonly HotSkillItemConfig[];
}

interface HotSkillItemConfig {
  skillId: string;
  title: LocalizedText;
  subtitle: LocalizedText;
  imageUrl: string;
}

/**
 * The same as QuickActionConfig, except that the picture is called url.
 */
export interface HomeQuickAction extends QuickActionTarget {
  title: LocalizedText;
  /** Of the icon. */
  url: string;
}

/** A banner. One of the app itself may bring its picture along, and a text that is the same everywhere. */
export interface HomeShortcut {
  /**
   * A string is an address, a number is what require gives for a bundled picture.
   */
  img: string | ImageRequireSource;
  title: string | LocalizedText;
  /** A route of the app. */
  link: string | LocalizedText;
  minAppVersion?: MinimumAppVersions;
}

/**
 * Here the texts are already chosen for one language, so this has to be made anew when the
 * language changes.
 */
export interface LocalizedSkillGroup {
  title: string;
  items: LocalizedSkillItem[];
}

export interface LocalizedSkillItem {
  title: string;
  subtitle: string;
  quilmarSkillId: string;
  /** Empty: whoever offers the skill. */
  agentId: string;
  images: { thumbnail: string };
}

/** Asks the server. An answer that doesn't make sense is a failure too. */
export async function requestHomeFeatureConfig(options?: RequestOptions): Promise<HomeFeatureConfig> {
  // The caller's options are spread last and so win over the settings given here.
  const { data: body } = await apiService
    .getHttpClient()
    .get<unknown>('/rest/misc/home/feature-config', undefined, {
      cache: false,
      enableLog: false,
      keepNulls: true,
      ...options,
    });
  // The document may come bare or wrapped in a data field. It is unwrapped only if that field is
  // an object; otherwise the body itself is parsed.
  const config = parseHomeFeatureConfig(isRecord(body) && isRecord(body.data) ? body.data : body);
  if (!config) throw new Error('Invalid home feature config API response');
  return config;
}

/** One entry that makes no sense spoils the whole: half a home screen would look like a mistake of the app. */
export function parseHomeFeatureConfig(value: unknown): HomeFeatureConfig | undefined {
  const document = recordOf(value);
  const quickActions = parseAll(document.quickActions, parseQuickAction);
  const featureCarousel = parseAll(document.featureCarousel, parseFeatureCarouselItem);
  const hotSkillGroups = parseAll(document.hotSkillGroups, parseHotSkillGroup);
  // The version is compared strictly, so the string "1" is refused. An empty list is still a list
  // and passes; only a list that is missing or has a bad entry gives undefined.
  if (document.schemaVersion !== 1 || !quickActions || !featureCarousel || !hotSkillGroups) return undefined;
  // Built field by field, so anything else the server sends is dropped. A missing version becomes
  // an empty string and doesn't spoil the document.
  return {
    schemaVersion: 1,
    version: textOf(document.version).trim(),
    updatedAt: textOf(document.updatedAt).trim(),
    quickActions,
    featureCarousel,
    hotSkillGroups,
  };
}

function parseQuickAction(value: unknown): QuickActionConfig | undefined {
  const target = parseQuickActionTarget(value);
  const title = parseTexts(recordOf(value).title);
  const imageUrl = textOf(recordOf(value).imageUrl).trim();
  // The target, the title and the picture are all needed. The title only has to be readable as
  // texts; it may lack some languages.
  return target && title && imageUrl ? { ...target, title, imageUrl } : undefined;
}

function parseFeatureCarouselItem(value: unknown): CarouselItemConfig | undefined {
  const { imageUrl, ...item } = recordOf(value);
  const title = parseTexts(item.title);
  const link = parseTexts(item.link);
  const minAppVersion = parseMinimumAppVersion(item.minAppVersion);
  // The minimum has three outcomes: null means it is malformed and refuses the banner, as {
  // android: '2' } does; undefined means there is none; anything else is kept.
  if (!title || !link || minAppVersion === null) return undefined;
  // Spreading undefined adds nothing, so without a minimum the key itself is absent, not present
  // with an undefined value.
  return { imageUrl: textOf(imageUrl).trim(), title, link, ...(minAppVersion && { minAppVersion }) };
}

function parseHotSkillGroup(value: unknown): HotSkillGroupConfig | undefined {
  const title = parseTexts(recordOf(value).title);
  const items = parseAll(recordOf(value).items, parseHotSkillItem);
  // A group with an empty list of items is valid here. It is getFeatureHotSkillGroups that leaves
  // it out later.
  return title && items ? { title, items } : undefined;
}

function parseHotSkillItem(value: unknown): HotSkillItemConfig | undefined {
  const item = recordOf(value);
  const skillId = textOf(item.skillId).trim();
  const imageUrl = textOf(item.imageUrl).trim();
  const title = parseTexts(item.title);
  const subtitle = parseTexts(item.subtitle);
  // Skill id and picture must not be blank, whereas title and subtitle may turn out to have no
  // text in any language.
  return skillId && title && subtitle && imageUrl ? { skillId, title, subtitle, imageUrl } : undefined;
}

/**
 * Only the picture's name changes, from imageUrl to url. The title keeps all its languages, to be
 * chosen from when it is shown.
 */
export const getFeatureQuickActions = ({ quickActions }: HomeFeatureConfig): HomeQuickAction[] =>
  quickActions.map(({ imageUrl, ...action }) => ({ ...action, url: imageUrl }));

/**
 * Banners likewise keep title and link in all languages; imageUrl becomes img, the name that the
 * app's own banners use too.
 */
export const getFeatureCarousel = ({ featureCarousel }: HomeFeatureConfig): HomeShortcut[] =>
  featureCarousel.map(({ imageUrl, ...item }) => ({ ...item, img: imageUrl }));

/** Without the groups that have nothing to show. */
export const getFeatureHotSkillGroups = (
  { hotSkillGroups }: HomeFeatureConfig,
  language: LanguageEnum,
): LocalizedSkillGroup[] =>
  hotSkillGroups
    .map(({ title, items }) => ({
      title: pickText(title, language),
      items: items.map((item) => ({
        title: pickText(item.title, language),
        subtitle: pickText(item.subtitle, language),
        quilmarSkillId: item.skillId,
        agentId: '',
        images: { thumbnail: item.imageUrl },
      })),
    }))
    .filter(({ title, items }) => title !== '' && items.length > 0);
