import type { NativeSplash } from './nativeSplash';

const LONGEST_WAIT_MS = 2000;

/** It stands in the page itself: see public/index.html. */
export const nativeSplash: NativeSplash = {
  keep: async () => {},
  async hide() {
    const deadline = Date.now() + LONGEST_WAIT_MS;
    while (!hasAppDrawn() && Date.now() < deadline) await new Promise(requestAnimationFrame);
    document.getElementById('native-splash')?.remove();
  },
};

/** The app's own logo, or the question for the user's agreement. An empty page between the two would be a flash. */
function hasAppDrawn(): boolean {
  const drawn = document.querySelector('[role="img"], [role="dialog"]');
  return drawn !== null && Array.from(drawn.querySelectorAll('img')).every(({ complete }) => complete);
}
