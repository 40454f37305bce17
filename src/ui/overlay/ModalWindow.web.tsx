import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type CSSProperties,
  type SyntheticEvent,
} from 'react';
import { createPortal } from 'react-dom';
import { holdFocus } from '@/platform/focusScope';
import type { ModalWindowProps } from './ModalWindow';

/** A window of the page's own: the browser animates it by itself, also while the app is busy. */
export function ModalWindow({
  visible,
  isLeaving = false,
  children,
  animationType,
  transparent,
  titleId,
  onDismiss,
}: ModalWindowProps) {
  const isInUse = visible && !isLeaving;
  const element = useRef<HTMLDivElement>(null);
  const [isPresent, setIsPresent] = useState(visible);
  if (visible && !isPresent) setIsPresent(true);

  const leave = useEffectEvent(() => {
    setIsPresent(false);
    onDismiss?.();
  });
  useLayoutEffect(() => {
    const window = element.current;
    if (!window) return;
    const movements = move(window, animationType, visible);
    if (!visible) {
      Promise.all(movements.map(({ finished }) => finished)).then(() => leave(), ignoreInterruption);
    }
    return () => movements.forEach((movement) => movement.cancel());
  }, [visible, isPresent, animationType]);
  // Not with the layout: React puts the focus back to where it was before it laid out the page.
  useEffect(() => (isInUse ? holdFocus(element.current) : undefined), [isInUse]);

  if (!isPresent) return null;
  return createPortal(
    <div
      ref={element}
      role="dialog"
      aria-modal
      aria-labelledby={titleId}
      tabIndex={-1}
      style={{
        ...windowStyle,
        backgroundColor: transparent ? undefined : 'white',
        // What is behind answers at once, not only when the window has faded.
        pointerEvents: isInUse ? 'auto' : 'none',
      }}
      {...keepInside}
    >
      {/* Parts of the content ask for presses of their own: a closing window must not take a second one. The focus
          scope sets and takes away the same attribute on the window itself. */}
      <div inert={!visible} style={{ display: 'contents' }}>
        {children}
      </div>
    </div>,
    document.body,
  );
}

const MOVE_MS = { in: 240, out: 180 };

function move(window: HTMLElement, kind: ModalWindowProps['animationType'], isComing: boolean): Animation[] {
  const isStill = kind === 'none' || matchMedia('(prefers-reduced-motion: reduce)').matches;
  const timing: KeyframeAnimationOptions = {
    duration: isStill ? 0 : isComing ? MOVE_MS.in : MOVE_MS.out,
    easing: isComing ? 'cubic-bezier(0.2, 0.8, 0.2, 1)' : 'ease-in',
    direction: isComing ? 'normal' : 'reverse',
    fill: 'both',
  };
  // Only the content slides. The backdrop fades with the window.
  const sliding = kind === 'slide' ? window.querySelector('[data-modal-content]') : null;
  return [
    window.animate({ opacity: [0, 1] }, timing),
    ...(sliding ? [sliding.animate({ transform: ['translateY(100%)', 'none'] }, timing)] : []),
  ];
}

const ignoreInterruption = () => {};

const windowStyle: CSSProperties = {
  position: 'fixed',
  inset: 0,
  zIndex: 10_000,
  display: 'flex',
  flexDirection: 'column',
};

// React passes these on to whatever the dialog stands in, and a card would take a press inside its dialog for its own.
const stop = (event: SyntheticEvent) => event.stopPropagation();
const keepInside = { onClick: stop, onKeyDown: stop };
