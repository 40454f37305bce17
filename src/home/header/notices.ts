import { AssetHostUrl, isDevelopmentEnv } from '@/core/config/RuntimeConfig';
import { parseJson, recordOf } from '@/core/util/json';
import { mapSupportedLangsToLocale, type LanguageEnum } from '@/i18n/languages';
import { device } from '@/platform/device';
import { transport } from '@/platform/transport';

// Short messages of the app's makers, in a file on the asset host: they change without a new version of the app.

let latest: unknown;

/** What was loaded last, so that a new home screen has its notices at once. */
export const latestNotices = (): unknown => latest;

/** Answers the file as it is now. A failure answers nothing: there is just nothing to be told. */
export async function loadNotices(): Promise<unknown> {
  const file = isDevelopmentEnv ? 'notification-dev.json' : 'notification.json';
  try {
    const answer = await transport.send({
      // A new address each time, or a copy on the way might answer.
      url: `${AssetHostUrl}public/${file}?t=${Date.now()}`,
      method: 'GET',
      headers: {},
    });
    latest = answer.status === 200 ? parseJson(await answer.text()) : undefined;
  } catch {
    latest = undefined;
  }
  return latest;
}

/** One line of the notices for this device in this language; empty where there are none, or the file is of another shape. */
export function noticeLine(file: unknown, language: LanguageEnum, platform = device.os().name): string {
  const byPlatform = recordOf(file);
  const texts = recordOf(byPlatform[platform] ?? byPlatform.android)[mapSupportedLangsToLocale[language]];
  return Array.isArray(texts) ? texts.filter((text) => typeof text === 'string').join(' ') : '';
}
