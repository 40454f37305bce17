/** One place to go back in: the navigator that holds the screen, or the app's router. */
export interface BackStack {
  canGoBack(): boolean;
  goBack(): void;
}

/**
 * Steps back in the first stack that can, and goes home when none can: a back button never strands anyone.
 * A stack that fails counts as one that can't go back.
 */
export function goBackOrHome(stacks: readonly BackStack[], goHome: () => void): void {
  for (const stack of stacks) {
    try {
      if (stack.canGoBack()) return stack.goBack();
    } catch (error) {
      console.warn('返回上一页失败', error);
    }
  }
  try {
    goHome();
  } catch (error) {
    console.warn('返回首页失败', error);
  }
}
