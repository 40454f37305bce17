import { act, render, screen } from '@testing-library/react-native';
import { createRef, useImperativeHandle, useState } from 'react';
import { backButton } from '@/platform/backButton';
import { WebFrame, type WebFrameProps } from '@/platform/webFrame';
import { OverlayHost } from '@/ui/overlay/OverlayHost';
import AliyunCaptchaModal from './AliyunCaptchaModal';

let mockIsFocused = true;
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));

interface CallerHandle {
  open(): void;
  edit(): void;
}
let told: string[];
const caller = createRef<CallerHandle>();

/** Does what every caller does: it hides the captcha once that has ended. */
function Caller({ sceneId = 'scene' }) {
  // The focus played above tells nobody of its changes: each drawing has to ask for it again.
  'use no memo';
  const [visible, setVisible] = useState(true);
  const [requestKey, setRequestKey] = useState('a');
  useImperativeHandle(caller, () => ({ open: () => setVisible(true), edit: () => setRequestKey('b') }), []);
  const end = (what: string) => {
    told.push(what);
    setVisible(false);
  };
  return (
    <AliyunCaptchaModal
      visible={visible}
      requestKey={requestKey}
      region="sgp"
      prefix="prefix"
      sceneId={sceneId}
      onReady={() => told.push('ready')}
      onSuccess={(verifyParam) => end(`success ${verifyParam}`)}
      onClose={() => end('close')}
      onError={(reason) => told.push(reason)}
    />
  );
}

const show = (sceneId?: string) => {
  told = [];
  return render(<Caller sceneId={sceneId} />, { wrapper: OverlayHost });
};
const frame = () => screen.UNSAFE_getByType(WebFrame).props as WebFrameProps;
const send = (message: unknown) => act(() => frame().onMessage?.(JSON.stringify(message)));
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const layer = () => screen.queryByTestId('aliyun-captcha-layer', { includeHiddenElements: true });

beforeEach(() => {
  mockIsFocused = true;
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test('who passes without a challenge sees nothing, and the caller hears of it when the layer has gone', () => {
  show();
  send({ type: 'ready' });
  expect(layer()?.props).toMatchObject({ pointerEvents: 'none', 'aria-hidden': true });
  send({ type: 'success', captchaVerifyParam: { ticket: 7 } });
  expect([layer(), told]).toEqual([null, ['ready']]);
  wait(500);
  expect(told).toEqual(['ready', 'success {"ticket":7}']);
});

test('a challenge has no time limit, may be failed and tried again, and takes the way back', () => {
  show();
  wait(29_000);
  expect(backButton.press()).toBe(false);
  send({ type: 'challengeVisible' });
  wait(60_000);
  send({ type: 'fail', result: null });
  send({ type: 'success', captchaVerifyParam: 'ticket' });
  wait(500);
  expect(told).toEqual(['captcha_verify_failed', 'success ticket']);

  act(() => caller.current?.open());
  send({ type: 'challengeVisible' });
  act(() => expect(backButton.press()).toBe(true));
  expect([layer(), told.at(-1)]).toEqual([null, 'close']);
});

test.each<[string, () => void]>([
  ['captcha_load_timeout', () => wait(30_000)],
  ['captcha_message_parse_failed', () => act(() => frame().onMessage?.('<html>'))],
  ['captcha_webview_load_failed', () => act(() => frame().onError?.({ reason: 'load', description: '' }))],
  ['captcha_http_error', () => act(() => frame().onError?.({ reason: 'http', description: '' }))],
  [
    'captcha_webview_terminated',
    () => act(() => frame().onError?.({ reason: 'terminated', description: '' })),
  ],
  ['captcha_error', () => send({ type: 'error' })],
  ['captcha_script_load_failed', () => send({ type: 'error', message: 'captcha_script_load_failed' })],
])('%s closes the captcha and is told once', (reason, fail) => {
  show();
  const { onMessage } = frame();
  fail();
  act(() => onMessage?.('{"type":"error"}'));
  wait(60_000);
  expect([layer(), told]).toEqual([null, ['close', reason]]);
});

test('without its settings the captcha fails at once', () => {
  show('');
  wait(0);
  expect(told).toEqual(['close', 'captcha_config_missing']);
});

test.each<[string, (rerender: () => void) => void]>([
  ['other inputs', () => act(() => caller.current?.edit())],
  [
    'another screen',
    (rerender) => {
      mockIsFocused = false;
      rerender();
    },
  ],
])('%s: neither a challenge nor a success that was not told yet counts', (_what, leave) => {
  for (const message of [{ type: 'challengeVisible' }, { type: 'success', captchaVerifyParam: 'ticket' }]) {
    mockIsFocused = true;
    const { rerender, unmount } = show();
    send(message);
    leave(() => rerender(<Caller />));
    wait(60_000);
    expect([layer(), told]).toEqual([null, ['close']]);
    unmount();
  }
});
