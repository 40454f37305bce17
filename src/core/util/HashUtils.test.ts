import { createHmac } from 'node:crypto';
import { withConfiguration } from '@/testing/withConfiguration';

const load = () => jest.requireActual<typeof import('./HashUtils')>('./HashUtils');

test('the digest is keyed by the build, and empty without a key', () => {
  const error = jest.spyOn(console, 'error').mockImplementation();
  const payload = { 姓名: '甲', n: 1 };
  const hmac = (text: string) => createHmac('sha256', '钥 key').update(text).digest('hex');
  const hash1 = hmac(JSON.stringify(payload));
  const { generateHash } = withConfiguration({ HASH_SECRET_KEY: '钥 key' }, load);
  expect(generateHash('v1', payload)).toEqual({ hash1, hash2: hmac(`v1${hash1}`) });
  expect(error).not.toHaveBeenCalled();

  expect(withConfiguration({ APP_ENV: 'test' }, load).generateHash('v1', payload)).toEqual({
    hash1: '',
    hash2: '',
  });
  expect(error).toHaveBeenCalledWith('生成哈希值失败:', expect.any(Error));
});
