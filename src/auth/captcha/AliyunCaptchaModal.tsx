import { useIsFocused } from 'expo-router';
import { useContext, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { languageCodeMap } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import { WebFrame, type PhoneSettings, type WebFrameFailure } from '@/platform/webFrame';
import { DialogTitle } from '@/ui/overlay/dialogTitle';
import { Overlay } from '@/ui/overlay/OverlayHost';
import { useBackPress } from '@/ui/overlay/useBackPress';
import { outOfReach } from '@/ui/util/outOfReach';
import { buildAliyunCaptchaHtml, type CaptchaBridgeMessage } from './buildAliyunCaptchaHtml';

export interface AliyunCaptchaModalProps {
  /** The caller wants the captcha now. */
  visible: boolean;
  region: string;
  prefix: string;
  sceneId: string;
  /** Names the inputs for which a code is about to be sent. A change ends the captcha. */
  requestKey: string;
  onReady?: () => void;
  /** Receives what the back end checks before it sends a code. */
  onSuccess: (verifyParam: string) => void;
  /** Ended without success. */
  onClose: () => void;
  /** A failure, after `onClose`; `captcha_verify_failed` comes alone, and the captcha stays for another try. */
  onError?: (reason: string) => void;
}

/**
 * The vendor's captcha over the whole app. Most people pass without a challenge: until one is drawn the layer can't be
 * seen, and touches go through it.
 */
export default function AliyunCaptchaModal({ requestKey, ...props }: AliyunCaptchaModalProps) {
  const { visible, region, prefix, sceneId, onClose } = props;
  const { language } = useTranslation();
  // With another record the page would load anew, and the challenge begin again.
  const html = useMemo(
    () => buildAliyunCaptchaHtml(region, prefix, sceneId, languageCodeMap[language]),
    [region, prefix, sceneId, language],
  );

  const isWanted = useIsFocused() && visible;
  const [keyAtOpening, setKeyAtOpening] = useState<string | null>(null);
  if (isWanted !== (keyAtOpening !== null)) setKeyAtOpening(isWanted ? requestKey : null);
  const isRunning = isWanted && requestKey === keyAtOpening;

  // People went to another screen or changed what the code was for: also a success that wasn't told yet is void.
  const isVoid = visible && !isRunning;
  const tellClosed = useEffectEvent(onClose);
  useEffect(() => {
    if (isVoid) tellClosed();
  }, [isVoid]);

  return isRunning ? <CaptchaRun {...props} html={html} /> : null;
}

/** `passed`: the vendor is content, and the caller hears of it once the layer has left the screen. */
type Phase = 'loading' | 'challenge' | 'passed' | 'over';

/** One showing, from opening to its end. The next one starts anew, with a page of its own. */
function CaptchaRun({
  region,
  prefix,
  sceneId,
  onReady,
  onSuccess,
  onClose,
  onError,
  html,
}: Omit<AliyunCaptchaModalProps, 'requestKey'> & { html: string }) {
  const [phase, setPhase] = useState<Phase>('loading');
  // Messages can come faster than the screen is drawn anew: what they may still do depends on this, not on the phase.
  const isOpen = useRef(true);
  const verifyParam = useRef('');

  const leave = (next: 'passed' | 'over') => {
    isOpen.current = false;
    setPhase(next);
  };
  const close = () => {
    if (!isOpen.current) return;
    leave('over');
    onClose();
  };
  const fail = (reason: string) => {
    if (!isOpen.current) return;
    close();
    onError?.(reason);
  };

  const hear = (text: string) => {
    if (!isOpen.current) return;
    const message = readMessage(text);
    switch (message.type) {
      case 'ready':
        return onReady?.();
      case 'challengeVisible':
        Keyboard.dismiss();
        return setPhase('challenge');
      case 'success':
        if (!message.captchaVerifyParam) return;
        verifyParam.current = asText(message.captchaVerifyParam);
        return leave('passed');
      case 'fail':
        return onError?.('captcha_verify_failed');
      case 'close':
        return close();
      case 'error':
        return fail(message.message || 'captcha_error');
    }
  };

  const isConfigured = Boolean(region && prefix && sceneId);
  const giveUp = useEffectEvent(() => fail(isConfigured ? 'captcha_load_timeout' : 'captcha_config_missing'));
  useEffect(() => {
    if (phase !== 'loading') return;
    const timer = setTimeout(() => giveUp(), isConfigured ? LOAD_LIMIT_MS : 0);
    return () => clearTimeout(timer);
  }, [phase, isConfigured, region, prefix, sceneId]);

  const succeed = useEffectEvent(() => {
    leave('over');
    onSuccess(verifyParam.current);
  });
  useEffect(() => (phase === 'passed' ? afterTwoFrames(() => succeed()) : undefined), [phase]);

  useBackPress(phase === 'challenge', close);

  if (phase === 'passed' || phase === 'over') return null;
  return (
    <Overlay modal={phase === 'challenge'}>
      <CaptchaLayer
        html={html}
        isShown={phase === 'challenge'}
        onMessage={hear}
        onError={({ reason }) => fail(WEB_VIEW_FAILURE[reason])}
      />
    </Overlay>
  );
}

interface CaptchaLayerProps {
  html: string;
  isShown: boolean;
  onMessage: (text: string) => void;
  onError: (failure: WebFrameFailure) => void;
}

function CaptchaLayer({ html, isShown, onMessage, onError }: CaptchaLayerProps) {
  const { getTranslation } = useTranslation();
  const name = getTranslation('me:login.getCode');
  return (
    <View
      nativeID={useContext(DialogTitle)}
      aria-label={name}
      testID="aliyun-captcha-layer"
      pointerEvents={isShown ? 'auto' : 'none'}
      {...outOfReach(!isShown)}
      style={[StyleSheet.absoluteFill, { opacity: isShown ? 1 : 0 }]}
    >
      <WebFrame
        source={useMemo(() => ({ html }), [html])}
        title={name}
        onMessage={onMessage}
        onError={onError}
        phone={LEAVES_NOTHING_BEHIND}
      />
    </View>
  );
}

/** How long the vendor may take to draw a challenge or to pass people without one. */
const LOAD_LIMIT_MS = 30_000;

const LEAVES_NOTHING_BEHIND: PhoneSettings = {
  incognito: true,
  cacheEnabled: false,
  thirdPartyCookiesEnabled: false,
  sharedCookiesEnabled: false,
};

const WEB_VIEW_FAILURE: Record<WebFrameFailure['reason'], string> = {
  load: 'captcha_webview_load_failed',
  http: 'captcha_http_error',
  terminated: 'captcha_webview_terminated',
};

function readMessage(text: string): Partial<CaptchaBridgeMessage> {
  try {
    // Whatever isn't one of our page's messages has none of their types.
    return Object(JSON.parse(text || '{}')) as Partial<CaptchaBridgeMessage>;
  } catch {
    return { type: 'error', message: 'captcha_message_parse_failed' };
  }
}

const asText = (verifyParam: unknown) =>
  typeof verifyParam === 'string' ? verifyParam : JSON.stringify(verifyParam);

/** Or after half a second, when nothing is drawn because the app is in the background. */
function afterTwoFrames(action: () => void): () => void {
  const run = () => {
    stop();
    action();
  };
  const timer = setTimeout(run, 500);
  let frame = requestAnimationFrame(() => {
    frame = requestAnimationFrame(run);
  });
  const stop = () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
  return stop;
}
