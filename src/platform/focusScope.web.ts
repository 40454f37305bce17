interface FocusScope {
  part: HTMLElement;
  returnTo: EventTarget | null;
}

/** Only the last one holds; those before it wait their turn. */
const scopes: FocusScope[] = [];
let silenced: Element[] = [];
/** Where the focus was before it came to where it is. */
let lastFocus: EventTarget | null = null;

document.addEventListener('focusin', (event) => {
  lastFocus = event.relatedTarget;
});

export function holdFocus(part: unknown): () => void {
  if (!(part instanceof HTMLElement)) return () => {};
  // A text field of the new part may have taken the focus already.
  const hasFocus = part.contains(document.activeElement);
  const scope: FocusScope = { part, returnTo: hasFocus ? lastFocus : document.activeElement };
  scopes.push(scope);
  silenceAround(part);
  if (!hasFocus) focus(part);

  return () => {
    const index = scopes.indexOf(scope);
    const above = scopes[index + 1];
    scopes.splice(index, 1);
    silenceAround(scopes.at(-1)?.part);
    if (above) {
      // This part goes from under another one, which can't give the focus back to it.
      if (above.returnTo instanceof Node && part.contains(above.returnTo)) above.returnTo = scope.returnTo;
    } else if (document.activeElement === document.body || part.contains(document.activeElement)) {
      focus(scope.returnTo);
    }
  };
}

function focus(element: EventTarget | null) {
  if (!(element instanceof HTMLElement) || !element.isConnected) return;
  // The part itself is no control: it takes the focus without a mark, so that its name is read out.
  if (scopes.some(({ part }) => part === element)) element.style.outline = 'none';
  element.focus({ preventScroll: true });
}

/** Makes everything beside the part inert, but for regions that only speak. */
function silenceAround(part: HTMLElement | undefined) {
  silenced.forEach((element) => element.removeAttribute('inert'));
  silenced = [];
  for (let inner = part; inner && inner !== document.body; inner = inner.parentElement ?? undefined) {
    for (const beside of Array.from(inner.parentElement?.children ?? [])) {
      if (beside === inner || beside.hasAttribute('inert') || beside.hasAttribute('aria-live')) continue;
      beside.setAttribute('inert', '');
      silenced.push(beside);
    }
  }
}
