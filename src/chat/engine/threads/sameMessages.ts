import { rowText } from '../rows';
import type { AgentMessage } from '../types';

/** Whether two lists would look the same, so that one needn't be drawn in place of the other. */
export const areSameMessages = (one: readonly AgentMessage[], two: readonly AgentMessage[]): boolean =>
  one === two || (one.length === two.length && one.every((message, index) => isSame(message, two[index]!)));

function isSame(one: AgentMessage, two: AgentMessage): boolean {
  if (one === two) return true;
  if (one.id !== two.id || !areEqual(STATE, one, two)) return false;
  // The server renews the time of whatever it changes.
  return (
    Boolean(one.id) ||
    (areEqual(CONTENT, one, two) && rowText(one) === rowText(two) && hasSameResource(one, two))
  );
}

const STATE = ['updatedAt', 'loading', 'loadingKind'] as const;
const CONTENT = ['createdAt', 'from', 'type'] as const;

const areEqual = (fields: readonly (keyof AgentMessage)[], one: AgentMessage, two: AgentMessage) =>
  fields.every((field) => one[field] === two[field]);

const hasSameResource = ({ resource: one }: AgentMessage, { resource: two }: AgentMessage) =>
  one?.type === two?.type && one?.id === two?.id;
