import { hmac } from '@noble/hashes/hmac.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { HASH_CONFIG } from '@/core/config/ApiConfig';

/** A digest of the payload, and one of the prefix and that digest. Both are empty when the build has no key. */
export function generateHash(prefix: string, payload: unknown): { hash1: string; hash2: string } {
  try {
    const key = HASH_CONFIG.SECRET_KEY;
    if (!key) throw new Error('系统错误: 缺少密钥');
    const digest = (text: string) => bytesToHex(hmac(sha256, utf8ToBytes(key), utf8ToBytes(text)));
    const hash1 = digest(JSON.stringify(payload));
    return { hash1, hash2: digest(prefix + hash1) };
  } catch (error) {
    console.error('生成哈希值失败:', error);
    return { hash1: '', hash2: '' };
  }
}
