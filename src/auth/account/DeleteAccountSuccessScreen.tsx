import { Stack, useIsFocused } from 'expo-router';
import { useTranslation } from '@/i18n/useTranslation';
import { router } from '@/platform/router';
import { Screen } from '@/ui/controls/Screen';
import { EmptyState } from '@/ui/loading/EmptyState';
import { useBackPress } from '@/ui/overlay/useBackPress';
import { ME_ICONS } from '@/ui/theme/Images';

/** The goodbye to a deleted account. The way back leads home too: below lie the settings of an account that has gone. */
export default function DeleteAccountSuccessScreen() {
  const { getTranslation: t } = useTranslation();
  const returnHome = () => router.dismissTo('/(home)/(tabs)');
  useBackPress(useIsFocused(), returnHome);
  return (
    <Screen hasHeader={false} ground="landscape">
      <Stack.Screen options={{ gestureEnabled: false }} />
      <EmptyState
        picture={ME_ICONS.TIP}
        title={t('me:other.deleteAccountSuccess.messageTitle')}
        text={t('me:other.deleteAccountSuccess.message')}
        action={{ label: t('me:other.deleteAccountSuccess.returnHome'), onPress: returnHome }}
      />
    </Screen>
  );
}
