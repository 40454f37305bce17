import { secureStore } from '@/platform/secureStore';
import { SecureStorageService } from '@/core/config/RuntimeConfig';
import {
  ACCESS_TOKEN_STORAGE_KEY,
  REFRESH_TOKEN_STORAGE_KEY,
  TOKEN_CLAIMS_STORAGE_KEY,
} from '@/core/storage/StorageKeys';
import { SerialQueue } from '@/core/util/serialQueue';

/** The tokens as they outlive the app: in the keychain or keystore, read, written and deleted in the order of the calls. */
export interface StoredTokens {
  accessToken: string | null;
  refreshToken: string | null;
  tokenClaims: string | null;
}

const queue = new SerialQueue();

/**
 * The app may end between two writes. The refresh token comes first, since the one that it replaces has been spent: with
 * it and an old access token the session can be renewed.
 */
export const saveToken = (accessToken: string, refreshToken: string, tokenClaims: string): Promise<void> =>
  queue.run(async () => {
    await secureStore.set(REFRESH_TOKEN_STORAGE_KEY, refreshToken, SecureStorageService);
    await secureStore.set(ACCESS_TOKEN_STORAGE_KEY, accessToken, SecureStorageService);
    await secureStore.set(TOKEN_CLAIMS_STORAGE_KEY, tokenClaims, SecureStorageService);
  });

/** Sees every write that was asked for before, and nothing of those behind it. */
export const getToken = (): Promise<StoredTokens> =>
  queue.run(async () => ({
    accessToken: await secureStore.get(ACCESS_TOKEN_STORAGE_KEY, SecureStorageService),
    refreshToken: await secureStore.get(REFRESH_TOKEN_STORAGE_KEY, SecureStorageService),
    tokenClaims: await secureStore.get(TOKEN_CLAIMS_STORAGE_KEY, SecureStorageService),
  }));

/**
 * Deletes what can be deleted, and then fails if anything could not. Without the access token there is no session: it
 * goes first, so that an app that ends on the way doesn't come back signed in.
 */
export const clearToken = (): Promise<void> =>
  queue.run(async () => {
    const failures: unknown[] = [];
    for (const key of [ACCESS_TOKEN_STORAGE_KEY, REFRESH_TOKEN_STORAGE_KEY, TOKEN_CLAIMS_STORAGE_KEY]) {
      await secureStore.remove(key, SecureStorageService).catch((failure) => failures.push(failure));
    }
    if (failures.length > 0) throw failures[0];
  });
