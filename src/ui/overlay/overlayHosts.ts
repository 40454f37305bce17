/**
 * Where things that lie over the screens are drawn. A phone's modal window covers everything that was drawn before
 * it, so one layer at the root isn't enough: each open window brings a host of its own, and whatever must be seen
 * goes to the uppermost one.
 */
import type { ReactNode } from 'react';

/** Hosts from below to above: around the screens, around the whole app, inside a modal window. */
export type HostLevel = 'screen' | 'app' | 'window';

export interface DrawnOverlay {
  key: string;
  content: ReactNode;
  /** Keeps everything beneath out of reach. */
  modal: boolean;
}

export interface OverlayHostState {
  readonly level: HostLevel;
  /** In the order in which they came. */
  overlays: readonly DrawnOverlay[];
  /** False until the host is drawn, and again once it's gone. */
  mounted: boolean;
}

const levels: Record<HostLevel, number> = { screen: 0, app: 1, window: 2 };
const listeners = new Set<() => void>();
let activeHosts: readonly OverlayHostState[] = [];

export const createHost = (level: HostLevel): OverlayHostState => ({ level, overlays: [], mounted: false });

export function subscribeToHosts(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** The uppermost active host: the highest level, and there the latest. */
export function topHost(): OverlayHostState | null {
  return activeHosts.reduce<OverlayHostState | null>(
    (top, host) => (top && levels[top.level] > levels[host.level] ? top : host),
    null,
  );
}

export function mountHost(host: OverlayHostState): () => void {
  host.mounted = true;
  return () => {
    host.mounted = false;
    tell();
  };
}

/** Until the returned function is called, the host may be the uppermost one. */
export function activateHost(host: OverlayHostState): () => void {
  activeHosts = [...activeHosts, host];
  tell();
  return () => {
    activeHosts = activeHosts.filter((other) => other !== host);
    tell();
  };
}

/** Draws the overlay, or redraws it in its place. */
export function draw(host: OverlayHostState, overlay: DrawnOverlay): void {
  const isNew = host.overlays.every(({ key }) => key !== overlay.key);
  host.overlays = isNew
    ? [...host.overlays, overlay]
    : host.overlays.map((other) => (other.key === overlay.key ? overlay : other));
  tell();
}

export function erase(host: OverlayHostState, key: string): void {
  host.overlays = host.overlays.filter((overlay) => overlay.key !== key);
  tell();
}

const tell = () => listeners.forEach((listener) => listener());
