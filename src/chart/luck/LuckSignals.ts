import { createStore } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import type { Profile } from '@/profiles/types';
import { getLuckCycles } from './getLuckCycles';
import type { LuckCyclesRequest } from './luckCycleTypes';
import {
  getCurrentLuckCycleContext,
  isBeforeBirth,
  type LuckCycleContext,
  type LuckSelection,
} from './luckSelection';

/** Signals, and the choice that they were asked for: what is shown of them is headed by it. */
export interface LuckOutcome {
  state: 'loading' | 'failed' | 'known';
  selection: LuckSelection;
  /** Empty: there is nothing to say about the period. */
  context: LuckCycleContext;
}

/**
 * The signals of the period that the luck browser shows. Who taps through the years has several answers under way:
 * whichever comes, and whenever, only the one to the latest choice is shown.
 */
export class LuckSignals {
  readonly outcome = createStore<LuckOutcome>()(() => ({ state: 'loading', selection: {}, context: {} }));
  private readonly runs = new LatestRun();

  async updateFortunesSignals(
    details: Profile,
    request: LuckCyclesRequest,
    selection: LuckSelection,
  ): Promise<void> {
    const isLatest = this.runs.begin();
    // Nothing to keep on the screen meanwhile.
    if (this.outcome.getState().state === 'failed') this.outcome.setState({ state: 'loading' });
    const context = await signalsOf(details, request);
    if (!isLatest()) return;
    const state = context ? 'known' : 'failed';
    this.outcome.setState({ state, selection, context: context ?? {} });
  }

  /** No answer is waited for any more. */
  close(): void {
    this.runs.end();
  }
}

/** `undefined` when they couldn't be had. */
async function signalsOf(details: Profile, data: LuckCyclesRequest): Promise<LuckCycleContext | undefined> {
  const { id: profileId, sect, gender } = details;
  const birth = details.trueSolarTime ?? details.solarTime;
  // Answers of older servers lack fields.
  const isKnown = Boolean(birth && profileId && sect) && typeof gender === 'number';
  if (!isKnown || isBeforeBirth(data.fromDate, birth)) return {};
  try {
    const answer = await getLuckCycles({ profileId, data });
    if (!answer.data) throw answer;
    return getCurrentLuckCycleContext(answer.data.results, data.luckDepth);
  } catch (error) {
    logFailure('Failed to load luck cycle signals:', error, 'warn');
    return undefined;
  }
}
