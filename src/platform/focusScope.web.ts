interface FocusScope {
  part: HTMLElement;
  leavesRest: boolean;
  returnTo: EventTarget | null;
  /** Take its place when it has gone meanwhile, as the button of an entry that was deleted. The best come first. */
  neighbours: HTMLElement[];
}

/** Only the last one holds; those before it wait their turn. */
const scopes: FocusScope[] = [];
let silenced: Element[] = [];
/** Where the focus was before it came to where it is. */
let lastFocus: EventTarget | null = null;

document.addEventListener('focusin', (event) => {
  lastFocus = event.relatedTarget;
});

export function holdFocus(part: unknown, { leavesRest = false } = {}): () => void {
  if (!(part instanceof HTMLElement)) return () => {};
  // A text field of the new part may have taken the focus already.
  const hasFocus = part.contains(document.activeElement);
  const returnTo = hasFocus ? lastFocus : document.activeElement;
  const scope: FocusScope = { part, leavesRest, returnTo, neighbours: neighboursOf(returnTo) };
  scopes.push(scope);
  silenceRest();
  if (!hasFocus) focus(part);

  return () => {
    const index = scopes.indexOf(scope);
    const above = scopes[index + 1];
    scopes.splice(index, 1);
    silenceRest();
    if (above) {
      // This part goes from under another one, which can't give the focus back to it.
      if (above.returnTo instanceof Node && part.contains(above.returnTo)) {
        above.returnTo = scope.returnTo;
        above.neighbours = scope.neighbours;
      }
    } else if (
      scope.leavesRest ||
      document.activeElement === document.body ||
      part.contains(document.activeElement)
    ) {
      const isGone = scope.returnTo instanceof Node && !scope.returnTo.isConnected;
      focus(
        isGone ? (scope.neighbours.find((control) => control.checkVisibility()) ?? null) : scope.returnTo,
      );
    }
  };
}

/** The controls after an element, and then those before it. Fields aren't among them: they would open a keyboard. */
function neighboursOf(element: EventTarget | null): HTMLElement[] {
  if (!(element instanceof HTMLElement) || element === document.body) return [];
  const around = element.closest('[aria-modal], main') ?? document;
  const controls = Array.from(around.querySelectorAll<HTMLElement>('[tabindex="0"]:not(input, textarea)'));
  const isAfter = (control: Node) =>
    Boolean(element.compareDocumentPosition(control) & Node.DOCUMENT_POSITION_FOLLOWING);
  return [...controls.filter(isAfter), ...controls.filter((control) => !isAfter(control)).reverse()];
}

function focus(element: EventTarget | null) {
  if (!(element instanceof HTMLElement) || !element.isConnected) return;
  // The part itself is no control: it takes the focus without a mark, so that its name is read out.
  if (scopes.some(({ part }) => part === element)) element.style.outline = 'none';
  element.focus({ preventScroll: true });
}

/** Makes everything beside the last part inert, but for regions that only speak. */
function silenceRest() {
  silenced.forEach((element) => element.removeAttribute('inert'));
  silenced = [];
  const last = scopes.at(-1);
  for (
    let inner = last?.leavesRest ? undefined : last?.part;
    inner && inner !== document.body;
    inner = inner.parentElement ?? undefined
  ) {
    for (const beside of Array.from(inner.parentElement?.children ?? [])) {
      if (beside === inner || beside.hasAttribute('inert') || beside.hasAttribute('aria-live')) continue;
      beside.setAttribute('inert', '');
      silenced.push(beside);
    }
  }
}
