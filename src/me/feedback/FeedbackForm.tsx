/*
 * Takes a message and an optional contact and sends them to the back end. The message is kept as a
 * draft, while the contact starts from the user's record until somebody edits it. Sending checks
 * the session first, locks the message field and then either clears the draft and goes on to the
 * success page, or shows an error and keeps the text. sendFeedback turns failures into false, so
 * the form needs no error handling of its own.
 */
import { useNavigation, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { createFeedback } from '@/chat/engine/api/feedback';
import { logFailure } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import { Screen } from '@/ui/controls/Screen';
import { TextField } from '@/ui/controls/TextField';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import { SheetAction } from '@/ui/overlay/SheetAction';
import ToastManager from '@/ui/overlay/ToastManager';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import Typography from '@/ui/theme/Typography';
import { useDraft } from '@/ui/util/useDraft';
import { SupportLine } from './SupportLine';

/**
 * Also the address to return to after the login. MeMenu writes the same path out itself, so the
 * two have to change together.
 */
export const FEEDBACK_ROUTE = '/me/settings/feedback';

/**
 * Limits the field and shows in the counter, where five characters read 5/5000. Blanks at the ends
 * count here, though they are trimmed before sending.
 */
const LONGEST_MESSAGE = 5000;
const LONGEST_CONTACT = 500;

export function FeedbackForm() {
  const { getTranslation: t } = useTranslation();
  const { trackEvent } = useEventTracking();
  const router = useRouter();
  const navigation = useNavigation();
  const actions = useAppSheetActionStyles();
  // The e-mail address goes before the phone number, and one made only of blanks is passed over.
  // The selector returns a string, so other changes to the user don't render the form again.
  const known = useUserStore(({ userInfo }) => userInfo?.email?.trim() || userInfo?.phone?.trim() || '');
  const [message, setMessage] = useDraft('feedback');
  /** Once somebody has touched it, also to clear it, it is theirs. */
  const [ownContact, setOwnContact] = useState<string | null>(null);
  const [isSending, setIsSending] = useState(false);
  // With ?? a cleared field stays empty; || would bring the known contact back.
  const contact = ownContact ?? known;

  const send = async () => {
    // Read from the store at the press, so a session that has ended since the last render is
    // noticed.
    const { isAuthenticated, accessToken } = useAuthStore.getState();
    if (!isAuthenticated || !accessToken) {
      // Names this form as the place to come back to. The replace below takes it off the stack, so
      // going back from the login doesn't lead to it.
      void useAuthStore.getState().setLoginRedirectBackURL(FEEDBACK_ROUTE);
      return router.replace('/(auth)/login');
    }
    keyboard.hide();
    trackEvent(TRACKING_EVENTS.ME_CLICK_FEEDBACK_BUTTON, { page: PAGE_NAME.ME_SETTINGS_FEEDBACK });
    setIsSending(true);
    if (await sendFeedback(message.trim(), contact.trim())) {
      ToastManager.show(t('global:feedback.success'));
      // Cleared only after success, so that a failed message can be sent again.
      setMessage('');
      // Whoever has gone on meanwhile isn't called back.
      if (navigation.isFocused()) router.push('/me/settings/feedbackSuccess');
    } else {
      ToastManager.show(t('global:feedback.error'));
    }
    setIsSending(false);
  };

  return (
    <Screen hasFields title={t('me:feedback.title')}>
      <TextField
        multiline
        value={message}
        onChangeText={setMessage}
        editable={!isSending}
        maxLength={LONGEST_MESSAGE}
        placeholder={t('me:feedback.inputPlaceholder')}
        autoCapitalize="sentences"
        autoCorrect
        style={styles.message}
        right={
          <Typography variant="b3" color={PAPER_TEXT}>
            {message ? `${message.length}/${LONGEST_MESSAGE}` : t('me:feedback.characterCount')}
          </Typography>
        }
      />
      <TextField
        value={contact}
        onChangeText={setOwnContact}
        maxLength={LONGEST_CONTACT}
        placeholder={t('me:feedback.contactPlaceholder')}
        returnKeyType="done"
      />
      <SupportLine />
      <View style={actions.row}>
        <SheetAction
          label={t('me:feedback.submit')}
          disabled={message.trim() === ''}
          busy={isSending}
          onPress={send}
        />
      </View>
    </Screen>
  );
}

/** Whether it has arrived. */
async function sendFeedback(text: string, contact: string): Promise<boolean> {
  try {
    // An empty contact adds no property at all: the request is then just the text, not a contact
    // of ''.
    const { data } = await createFeedback({ text, ...(contact && { contact }) });
    // Only a literal true counts. An answer without data, or with another result, is logged and
    // reported as a failure although the request itself went through.
    if (data?.result === true) return true;
    console.warn('提交反馈失败:', 'not stored');
  } catch (error) {
    logFailure('提交反馈失败:', error);
  }
  return false;
}

const styles = StyleSheet.create({ message: { height: 200, paddingBottom: SPACE.XL } });
