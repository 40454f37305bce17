/*
 * Drives VoiceCapture with a fake recogniser whose events the tests fire by hand. Commands to the
 * recogniser, transcripts and toast keys all land in one list, heard, so the expectations check
 * their order as well as their content.
 */
import type { SpeechListener, SpeechRecognition } from '@/platform/speechRecognition';
import { VoiceCapture, voiceBars } from './VoiceCapture';

function talk() {
  const heard: string[] = [];
  let system!: SpeechListener;
  const recognition: SpeechRecognition = {
    isPermitted: jest.fn().mockResolvedValue(true),
    requestPermission: jest.fn().mockResolvedValue(false),
    // Recording starts within the call, so it is already on when beginHold resolves.
    start: () => system.onStart(),
    stop: () => heard.push('stop'),
    abort: () => heard.push('abort'),
    listen(listener) {
      system = listener;
      return () => {};
    },
  };
  const capture = new VoiceCapture(recognition);
  // connect calls listen, which fills system; it must run before system is returned.
  const disconnect = capture.connect({
    onTranscript: (text) => heard.push(`text ${text}`),
    onModeChange: () => {},
    toast: (text) => heard.push(text),
  });
  capture.setVoiceMode(true);
  return { capture, system, heard, recognition, disconnect };
}

test('what was said comes when the finger lifts, and only once', async () => {
  const { capture, system, heard } = talk();
  await capture.beginHold('en-US');
  system.onResult('hello', false);
  system.onResult('hello ', true);
  system.onResult('there', true);
  // -61 is just past the limit of 60 and marks the hold as cancelled; moving back to 30 takes that
  // back.
  capture.move(-61);
  capture.move(30);
  capture.endHold();
  system.onEnd();
  // The interim hello gives way to the final one. Each joined piece is trimmed at its ends, so the
  // space after hello is lost before there is added.
  expect(heard).toEqual(['stop', 'text hellothere']);
  expect(capture.store.getState()).toMatchObject({
    isVoiceMode: false,
    isHolding: false,
    isRecording: false,
  });

  capture.setVoiceMode(true);
  await capture.beginHold('en-US');
  capture.endHold();
  system.onEnd();
  expect(heard.slice(2)).toEqual(['stop', 'dashboard:chat.voiceNoResult']);
});

test('a finger that slid up, a pause and a refusal bring no text', async () => {
  const { capture, system, heard, recognition, disconnect } = talk();
  await capture.beginHold('en-US');
  system.onResult('one', true);
  capture.move(-61);
  capture.endHold();
  system.onEnd();
  expect(heard).toEqual(['abort']);

  await capture.beginHold('en-US');
  system.onResult('two', true);
  // An end while the finger is down gives up the hold, so the later endHold sends no stop and two
  // is never delivered.
  system.onEnd();
  capture.endHold();
  expect(heard).toEqual(['abort']);

  // A failed check counts as a no; the request is then tried and refused too.
  jest.mocked(recognition.isPermitted).mockRejectedValue(new Error());
  await capture.beginHold('en-US');
  expect(heard).toEqual(['abort', 'dashboard:chat.voicePermissionDenied']);
  expect(capture.store.getState().isHolding).toBe(false);

  // Disconnecting aborts even with no hold running, and what arrives afterwards is ignored.
  disconnect();
  system.onResult('three', true);
  system.onEnd();
  expect(heard.slice(2)).toEqual(['abort']);
});

test('the bars follow the voice', () => {
  expect(voiceBars(-2)).toEqual(Array(14).fill(6));
  // 12 is capped at 10, the full level, where the heights swing between 10 and 14.
  expect(voiceBars(12)).toEqual([12, 13, 14, 14, 14, 14, 13, 12, 11, 10, 10, 10, 10, 11]);
});
