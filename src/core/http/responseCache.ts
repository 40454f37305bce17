import { keyValue } from '@/platform/keyValue';
import { API_CACHE_CONFIG } from '@/core/config/ApiConfig';
import type { HttpResponse, RequestOptions } from './types';

const STORAGE_PREFIX = 'api_cache_';

interface CachedResponseEntry {
  data: HttpResponse;
  timestamp: number;
  ttl: number;
}

/** Answers to GET requests that asked to be remembered. */
export class ResponseCache {
  private readonly entries = new Map<string, CachedResponseEntry>();

  async initCache(): Promise<void> {
    try {
      const keys = (await keyValue.keys()).filter((key) => key.startsWith(STORAGE_PREFIX));
      if (keys.length === 0) return;
      for (const [key, text] of Object.entries(await keyValue.getMany(keys))) {
        if (text !== null) this.adopt(key.slice(STORAGE_PREFIX.length), text);
      }
    } catch (error) {
      console.error('初始化缓存失败:', error);
    }
  }

  generateCacheKey(url: string, { method, params, data }: RequestOptions): string {
    return `${method}_${url}_${JSON.stringify(params ?? {})}_${JSON.stringify(data ?? {})}`;
  }

  getCachedResponse(key: string): HttpResponse | undefined {
    const entry = this.entries.get(key);
    if (!entry || isFresh(entry)) return entry?.data;
    this.entries.delete(key);
    removeStored([key], '删除过期缓存失败:');
    return undefined;
  }

  cacheResponse(key: string, response: HttpResponse, ttl?: number): void {
    const entry = { data: response, timestamp: Date.now(), ttl: ttl || API_CACHE_CONFIG.DEFAULT_TTL };
    this.entries.set(key, entry);
    const stored = JSON.stringify({ ...entry, data: withoutCredentials(response) });
    keyValue.set(STORAGE_PREFIX + key, stored).catch((error) => console.error('持久化缓存失败:', error));
  }

  /** Drops the entries whose key contains the pattern, or all of them. */
  async clearCache(pattern?: string): Promise<void> {
    if (pattern) {
      const keys = [...this.entries.keys()].filter((key) => key.includes(pattern));
      keys.forEach((key) => this.entries.delete(key));
      return removeStored(keys, '删除缓存失败:');
    }
    this.entries.clear();
    try {
      const stored = (await keyValue.keys()).filter((key) => key.startsWith(STORAGE_PREFIX));
      await removeStored(
        stored.map((key) => key.slice(STORAGE_PREFIX.length)),
        '删除所有缓存失败:',
      );
    } catch (error) {
      console.error('获取所有缓存键失败:', error);
    }
  }

  private adopt(key: string, text: string): void {
    try {
      // Only this class writes under the prefix.
      const entry = JSON.parse(text) as CachedResponseEntry;
      if (isFresh(entry)) this.entries.set(key, entry);
      else removeStored([key], '删除过期缓存失败:');
    } catch (error) {
      console.error('解析缓存项失败:', error);
    }
  }
}

const isFresh = ({ timestamp, ttl }: CachedResponseEntry) => Date.now() - timestamp < ttl;

async function removeStored(keys: string[], complaint: string): Promise<void> {
  if (keys.length === 0) return;
  try {
    await keyValue.removeMany(keys.map((key) => STORAGE_PREFIX + key));
  } catch (error) {
    console.error(complaint, error);
  }
}

function withoutCredentials({ config, ...response }: HttpResponse): HttpResponse {
  const { cancelToken: _, headers = {}, ...options } = config;
  const kept = Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'authorization');
  return { ...response, config: { ...options, headers: Object.fromEntries(kept) } };
}
