import { NavigationContext, NavigationRouteContext } from 'expo-router/react-navigation';
import {
  createContext,
  useContext,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type ReactNode,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { holdFocus } from '@/platform/focusScope';
import {
  createHost,
  createPlace,
  draw,
  erase,
  openHost,
  removeHost,
  subscribeToHosts,
  type HostLevel,
  type OverlayHostState,
} from './overlayHosts';
import { DialogTitle } from './dialogTitle';
import { ToastLayer } from './ToastLayer';

const NearestHost = createContext<OverlayHostState | null>(null);

interface OverlayHostProps {
  children: ReactNode;
  level?: HostLevel;
  /** While false, toasts and new overlays go to the next host below. */
  active?: boolean;
}

/** Draws its children and, over them, the overlays and toasts that belong here. */
export function OverlayHost({ children, level = 'app', active = true }: OverlayHostProps) {
  const [host] = useState(() => createHost(level));
  useLayoutEffect(() => (active ? openHost(host) : undefined), [host, active]);
  useLayoutEffect(() => () => removeHost(host), [host]);
  const overlays = useSyncExternalStore(
    subscribeToHosts,
    () => host.overlays,
    () => host.overlays,
  );
  const isCovered = overlays.some(({ modal }) => modal);

  return (
    <NearestHost value={host}>
      <View
        style={styles.fill}
        pointerEvents="box-none"
        importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      >
        {children}
      </View>
      {overlays.map(({ key, content, modal }) => (
        <OverlayLayer key={key} modal={modal}>
          {content}
        </OverlayLayer>
      ))}
      <ToastLayer host={host} />
    </NearestHost>
  );
}

interface OverlayProps {
  children: ReactNode;
  /** What lies beneath can't be reached by touch aids, keyboard or screen reader. */
  modal?: boolean;
  /** Stay over the screen (or in the modal window) in which this stands, instead of going above everything. */
  nearest?: boolean;
}

/**
 * Draws its children over everything, wherever it stands itself. They still belong to this screen for whoever asks the
 * navigator; every other context is that of the host. What needs more goes into a window, which stays in its place.
 */
export function Overlay({ children, modal = false, nearest = false }: OverlayProps) {
  const around = useContext(NearestHost);
  if (!around) throw new Error('An Overlay needs an OverlayHost or AppModalProvider around it');
  const [place] = useState(createPlace);
  const uppermost = useSyncExternalStore(place.subscribe, place.host, place.host);
  const host = nearest ? around : uppermost;
  const key = useId();
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);

  useLayoutEffect(() => {
    const content = (
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
      </NavigationContext>
    );
    if (host) draw(host, { key, content, modal });
  }, [host, key, navigation, route, children, modal]);
  useLayoutEffect(() => (host ? () => erase(host, key) : undefined), [host, key]);
  return null;
}

function OverlayLayer({ modal, children }: { modal: boolean; children: ReactNode }) {
  const layer = useRef<View>(null);
  const titleId = useId();
  useEffect(() => (modal ? holdFocus(layer.current) : undefined), [modal]);

  return (
    <View
      ref={layer}
      style={StyleSheet.absoluteFill}
      pointerEvents="box-none"
      accessibilityViewIsModal={modal}
      {...(modal && { role: 'dialog', 'aria-modal': true, 'aria-labelledby': titleId, tabIndex: -1 })}
    >
      <DialogTitle value={titleId}>{children}</DialogTitle>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
