export interface MenuAnchor {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

const MARGIN = 8;

/** Beside the finger: above it in the lower half of the window, and below it in the upper one. */
export function menuPlace(
  anchor: MenuAnchor | null,
  menu: Size,
  window: Size,
): { left: number; top: number } {
  const x = clamp(anchor?.x ?? window.width / 2, window.width);
  const y = clamp(anchor?.y ?? window.height / 2, window.height);
  return {
    left: Math.min(window.width - menu.width - MARGIN, Math.max(MARGIN, x - menu.width / 2)),
    top:
      y > window.height / 2
        ? Math.max(MARGIN, y - menu.height - MARGIN)
        : Math.min(window.height - menu.height - MARGIN, y + MARGIN),
  };
}

const clamp = (value: number, end: number) => Math.min(end, Math.max(0, value));
