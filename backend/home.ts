// What the makers decide of the home screen.
import { Hono } from 'hono';
import { featureConfig, type Variant } from './home/featureConfig';
import { drawIcon, isIcon } from './home/icons';
import { ok, type Env } from './lib/call';
import type { Store } from './lib/store';

/**
 * Holds a single row, under "now". Without it the variant is "usual".
 */
const settings = (store: Store) => store.table<{ variant: Variant }>('homeConfig');

/** For tests, until everything is forgotten. */
export const setHomeConfigVariant = (store: Store, variant: Variant) =>
  void settings(store).set('now', { variant });

export const home = new Hono<Env>()
  // Also for people who haven't signed in.
  .get('/rest/misc/home/feature-config', (c) => {
    const { variant } = settings(c.var.store).get('now') ?? { variant: 'usual' };
    // Picture addresses are built on the origin of the request, so they lead back to the host the
    // app has just reached.
    return ok(c, featureConfig(new URL(c.req.url).origin, variant));
  })
  .get('/dev/:file{home_quick_action_icon_[_a-z0-9]+\\.webp}', async (c) => {
    // The route has already checked both ends, so they can be cut by length:
    // "home_quick_action_icon_moon_2.webp" leaves "moon_2".
    const name = c.req.param('file').slice('home_quick_action_icon_'.length, -'.webp'.length);
    // The route's pattern lets through any name of the right letters; only known ones may reach
    // drawIcon.
    if (!isIcon(name)) return c.text('No such icon', 404);
    return c.body(new Uint8Array(await drawIcon(name)), 200, {
      'Content-Type': 'image/webp',
      'Cache-Control': 'max-age=86400',
    });
  });
