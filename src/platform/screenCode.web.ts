// Not part of the router's public face: look here after an update of the package.
import type { RouteNode } from 'expo-router/build/Route';
import { store } from 'expo-router/build/global-state/store';
import type { ScreenCode } from './screenCode';

declare global {
  /** By this the bundler fetches code that the page didn't bring along. The development server has none. */
  var __loadBundleAsync: ((path: string) => Promise<void>) | undefined;
}

const fetchCode = globalThis.__loadBundleAsync;
const PAUSE_MS = 1000;
const TRIES = 20;

// React never again asks for a screen that couldn't be fetched once. So a gap in the network is waited for.
if (fetchCode) {
  globalThis.__loadBundleAsync = async (path) => {
    for (let left = TRIES; ;) {
      try {
        return await fetchCode(path);
      } catch (error) {
        if (navigator.onLine) left -= 1;
        if (left === 0) throw error;
        await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      }
    }
  };
}

export const screenCode: ScreenCode = {
  async fetch(route) {
    const nodes: RouteNode[] = [];
    let node = store.routeNode;
    // The outermost state is the router's own frame around the root layout.
    let state = store.getStateForHref(route)?.routes[0]?.state;
    while (node && state) {
      const next = state.routes.at(-1);
      node = node.children.find((child) => child.route === next?.name) ?? null;
      if (node) nodes.push(node);
      state = next?.state;
    }
    await Promise.all(nodes.map(fetchNode));
  },
  async fetchAll() {
    const nodes = store.routeNode ? [store.routeNode] : [];
    // The list grows while it is gone through.
    for (const node of nodes) {
      await fetchNode(node);
      nodes.push(...node.children);
    }
  },
};

/** What can't be fetched now is asked for again when its screen opens. */
async function fetchNode(node: RouteNode): Promise<void> {
  try {
    await node.loadRoute();
  } catch (error) {
    console.warn('预取页面代码失败:', error);
  }
}
