import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/useTranslation';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { PAPER } from '@/ui/theme/Colors';

interface MatchingPageProps {
  title: string;
  right?: ReactNode;
  children?: ReactNode;
}

/** What the screens of the matches have in common: paper, and a header whose title may take two lines. */
export function MatchingPage({ title, right, children }: MatchingPageProps) {
  const { left, right: rightInset, bottom } = useSafeAreaInsets();
  const insets = { paddingLeft: left, paddingRight: rightInset, paddingBottom: bottom };
  return (
    <View style={[styles.page, insets]}>
      <ScreenHeader allowTitleWrap title={title} right={right} backgroundColor="transparent" />
      {children}
    </View>
  );
}

/** In the middle of an empty page. */
export function MatchingLoader() {
  const { getTranslation: t } = useTranslation();
  return (
    <View
      accessible
      role="progressbar"
      aria-busy
      aria-label={t('relationship_match:states.loading')}
      style={styles.loader}
    >
      <View aria-hidden>
        <LoadingIndicator isLoading size={28} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAPER },
  loader: { flex: 1, minHeight: 160, alignItems: 'center', justifyContent: 'center' },
});
