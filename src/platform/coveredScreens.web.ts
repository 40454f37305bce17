// Without this each change of screen would have everything in the screen below measured, found empty and drawn anew, and
// once more on the way back.
const isInPage = ({ target }: ResizeObserverEntry) => target.getClientRects().length > 0;

window.ResizeObserver = class extends ResizeObserver {
  constructor(callback: ResizeObserverCallback) {
    super((entries, observer) => {
      const shown = entries.filter(isInPage);
      if (shown.length > 0) callback(shown, observer);
    });
  }
};
