import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Screen } from '@/ui/controls/Screen';
import BrandLogo from '@/ui/media/BrandLogo';
import { FORM_PADDING, FORM_WIDTH } from '../formSize';

interface AuthScreenProps {
  children: ReactNode;
  /** Replaces the header's own way back. */
  onBack?: () => void;
}

/** What all screens of signing in have in common: the way back, the brand, and one column below. */
export const AuthScreen = ({ children, onBack }: AuthScreenProps) => (
  <Screen ground="clear" hasFields onBack={onBack} contentStyle={styles.column}>
    <BrandLogo style={styles.logo} />
    {children}
  </Screen>
);

const styles = StyleSheet.create({
  column: { maxWidth: FORM_WIDTH, gap: 0, paddingHorizontal: FORM_PADDING, paddingTop: 0 },
  logo: { alignSelf: 'center', marginTop: 8, marginBottom: 40 },
});
