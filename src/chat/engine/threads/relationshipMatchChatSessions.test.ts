/*
 * Checks how long a visit to the matches is remembered, by holding and letting go of it as screens
 * would. Both tests share the module's state and one fake clock, so each ends what it began.
 */
import { useAgentsStore } from '../useAgentsStore';
import {
  getActiveRelationshipMatchChatSessionId as activeId,
  retainRelationshipMatchChatSession as retain,
} from './relationshipMatchChatSessions';

jest.useFakeTimers();
const remembered = () => Object.keys(useAgentsStore.getState().relationshipMatchChatSessions);
const laterOn = () => jest.advanceTimersByTime(0);

test('a visit lasts until its last screen has gone, and never comes back', () => {
  const visit = activeId();
  expect(visit).toMatch(/^relationship_match_chat_\d+_1$/);
  const leaveList = retain(visit);
  const leaveChat = retain(visit, { joinOnly: true });
  leaveList();
  // Letting go twice counts once: two holds become one, not none.
  leaveList();
  laterOn();
  expect([activeId(), remembered()]).toEqual([visit, [visit]]);

  // One screen takes the place of another.
  leaveChat();
  const leaveNext = retain(visit, { joinOnly: true });
  laterOn();
  expect(remembered()).toEqual([visit]);
  leaveNext();
  laterOn();
  expect(remembered()).toEqual([]);

  retain(visit, { joinOnly: true })();
  retain('')();
  expect(remembered()).toEqual([]);
  expect(activeId()).toMatch(/_2$/);
  retain(activeId())();
  laterOn();
});

test('beside a newer visit nobody joins an older one', () => {
  const newer = activeId();
  const leaveNewer = retain(newer);
  const leaveOlder = retain('older');
  expect([activeId(), remembered()]).toEqual([newer, [newer, 'older']]);
  // Refused while the newer visit is active, so it leaves no hold to let go of.
  retain('older', { joinOnly: true });
  leaveNewer();
  laterOn();
  // The end of the newer visit left none active, so the older one, still held, can be joined.
  const leaveChat = retain('older', { joinOnly: true });
  expect(activeId()).toBe('older');
  leaveOlder();
  leaveChat();
  laterOn();
  expect(remembered()).toEqual([]);
});
