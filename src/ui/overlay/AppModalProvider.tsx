import { useEffect, useState, useSyncExternalStore, type ReactNode } from 'react';
import { AlertHost } from './alertHost';
import { AlertDialog } from './AlertDialog';
import { Overlay, OverlayHost } from './OverlayHost';

/** Shows the alerts of `showAppModalAlert`, and carries the drawers of the screens in it. */
export function AppModalProvider({ children }: { children?: ReactNode }) {
  const [host] = useState(() => new AlertHost());
  const getState = () => host.state;
  const state = useSyncExternalStore(host.subscribe, getState, getState);
  useEffect(() => host.mount(), [host]);

  return (
    <OverlayHost level="screen">
      {children}
      {state.phase !== 'idle' && (
        // In the uppermost window, or an alert would stay behind an open sheet.
        <Overlay>
          <AlertDialog
            request={state.request}
            visible={state.phase === 'showing'}
            onClose={(dismissed) => host.close(dismissed)}
            onGone={() => host.finish(state.id)}
          />
        </Overlay>
      )}
    </OverlayHost>
  );
}
