/*
 * Tells the sender that the feedback has arrived, as one picture with a title, a text and a single
 * button that leads home.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { router } from '@/platform/router';
import { Screen } from '@/ui/controls/Screen';
import { EmptyState } from '@/ui/loading/EmptyState';
import { ME_ICONS } from '@/ui/theme/Images';

export default function FeedbackSuccessScreen() {
  const { getTranslation: t } = useTranslation();
  return (
    <Screen hasHeader={false} ground="landscape" contentStyle={styles.column}>
      <EmptyState
        picture={ME_ICONS.FEEDBACK_TIP}
        title={t('me:feedbackSuccess.messageTitle')}
        text={t('me:feedbackSuccess.message')}
        action={{
          label: t('me:feedbackSuccess.returnHome'),
          // Dismisses the screens above the home tabs instead of pushing the tabs once more on top
          // of them.
          onPress: () => router.dismissTo('/(home)/(tabs)'),
        }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ column: { maxWidth: 500 } });
