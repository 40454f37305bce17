import { useEffect, useState } from 'react';

const SETTLING_MS = 300;

/** Whether the screen of signed-in people is to be shown. A sign-out that is undone at once never makes it flicker. */
export function useSettledSignIn(isAuthenticated: boolean): boolean {
  const [wasAuthenticated, setWasAuthenticated] = useState(isAuthenticated);
  useEffect(() => {
    if (isAuthenticated === wasAuthenticated) return;
    if (!isAuthenticated) console.log('认证状态从 true 变为 false，延迟处理以避免闪烁');
    const settle = () => {
      if (!isAuthenticated) console.log('确认未登录');
      setWasAuthenticated(isAuthenticated);
    };
    const timer = setTimeout(settle, isAuthenticated ? 0 : SETTLING_MS);
    return () => clearTimeout(timer);
  }, [isAuthenticated, wasAuthenticated]);
  return isAuthenticated || wasAuthenticated;
}
