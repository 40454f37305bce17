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
  /** `leaving`: still to be seen, but nothing new comes here. */
  phase: 'absent' | 'open' | 'leaving';
}

const levels: Record<HostLevel, number> = { screen: 0, app: 1, window: 2 };
const listeners = new Set<() => void>();
/** Those that can be seen, in the order in which they were opened. */
let hosts: readonly OverlayHostState[] = [];

export const createHost = (level: HostLevel): OverlayHostState => ({ level, overlays: [], phase: 'absent' });

export function subscribeToHosts(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** The uppermost open host: the highest level, and there the latest. */
export const topHost = () => uppermost(hosts.filter(({ phase }) => phase === 'open'));

/** The place of one overlay: the uppermost host of the moment, until that goes. An overlay that moved would start anew. */
export function createPlace() {
  let host: OverlayHostState | null = null;
  let isDrawn = false;
  return {
    /** React calls this once everything is drawn, so that windows which open or close in the same moment count. */
    subscribe(listener: () => void) {
      isDrawn = true;
      return subscribeToHosts(listener);
    },
    host(): OverlayHostState | null {
      if (host?.phase === 'absent') host = null;
      if (isDrawn) host ??= hostForNew();
      return host;
    },
  };
}

/**
 * None while the uppermost window is still closing: iOS opens no other one meanwhile, and one that was opened inside it
 * would go with it.
 */
function hostForNew(): OverlayHostState | null {
  const top = uppermost(hosts);
  return top?.phase === 'open' ? top : null;
}

const uppermost = (among: readonly OverlayHostState[]) =>
  among.reduce<OverlayHostState | null>(
    (top, host) => (top && levels[top.level] > levels[host.level] ? top : host),
    null,
  );

/** Until the returned function is called, the host may be the uppermost one. */
export function openHost(host: OverlayHostState): () => void {
  host.phase = 'open';
  hosts = [...hosts.filter((other) => other !== host), host];
  tell();
  return () => {
    host.phase = 'leaving';
    tell();
    // A window whose end the system never reports must not hold up those that wait for it.
    setTimeout(() => host.phase === 'leaving' && forget(host), LONGEST_EXIT_MS);
  };
}

const LONGEST_EXIT_MS = 1000;

export function removeHost(host: OverlayHostState): void {
  host.phase = 'absent';
  forget(host);
}

function forget(host: OverlayHostState) {
  hosts = hosts.filter((other) => other !== host);
  tell();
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
