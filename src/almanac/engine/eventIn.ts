import type { AlmanacEvent, HolidayRegion } from './types';

/** An event that the rules found in one region. */
export const eventIn = (
  region: HolidayRegion,
  id: string,
  name: string,
  kind: AlmanacEvent['kind'],
  confidence: AlmanacEvent['confidence'] = 'calculated',
): AlmanacEvent => ({
  id,
  nameKey: `events.${name}`,
  kind,
  region,
  regions: [region],
  source: confidence === 'official' ? 'official-data' : 'calculated-rule',
  confidence,
});
