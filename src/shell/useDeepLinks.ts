import { useEffect } from 'react';
import { isDevelopmentEnv } from '@/core/config/RuntimeConfig';
import { incomingLinks } from '@/platform/incomingLinks';

/** Writes the links that open the app to the log of development builds. The router itself follows them. */
export function useDeepLinks(): void {
  useEffect(() => {
    if (!isDevelopmentEnv) return;
    incomingLinks.first().then(
      (link) => link && log(link),
      (error) => console.error('处理初始URL时出错:', error),
    );
    return incomingLinks.listen(log);
  }, []);
}

const log = (link: string) => console.log('收到深链接:', describeDeepLink(link));

/** Without the query, which may hold codes and tokens. */
function describeDeepLink(link: string): string {
  try {
    const { protocol, host, pathname } = new URL(link);
    return `${protocol}//${host}${pathname}`;
  } catch {
    return '无法解析的链接';
  }
}
