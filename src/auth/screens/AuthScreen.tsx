import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import BrandLogo from '@/ui/media/BrandLogo';
import { FORM_PADDING, FORM_WIDTH } from '../formSize';

interface AuthScreenProps {
  children: ReactNode;
  /** Replaces the header's own way back. */
  onBack?: () => void;
}

/** What all screens of signing in have in common: the way back, the brand, and one column below. */
export function AuthScreen({ children, onBack }: AuthScreenProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.fill}>
      <ScreenHeader backgroundColor="transparent" containerStyle={styles.header} onBack={onBack} />
      <KeyboardAwareScrollView
        bottomOffset={24}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        // A touch beside the fields closes the keyboard.
        keyboardShouldPersistTaps="handled"
        style={styles.fill}
        contentContainerStyle={[styles.column, { paddingBottom: Math.max(bottom, 12) + 24 }]}
      >
        <BrandLogo style={styles.logo} />
        {children}
      </KeyboardAwareScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { borderBottomWidth: 0 },
  column: {
    flexGrow: 1,
    width: '100%',
    maxWidth: FORM_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: FORM_PADDING,
  },
  logo: { alignSelf: 'center', marginTop: 8, marginBottom: 40 },
});
