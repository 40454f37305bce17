import { Component, useContext, type ErrorInfo, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { markPendingCrashDiagnosticsUpload } from '@/core/logs/AuthDiagnostics';
import { LanguageContext } from '@/i18n/LanguageContext';
import { LIGHT_THEME, PRIMARY } from '@/ui/theme/Colors';
import { TypographyStyles } from '@/ui/theme/Fonts';

interface ErrorBoundaryProps {
  children: ReactNode;
  /** Replaces the message. */
  fallback?: ReactNode;
  onReset?: () => void;
}

interface ErrorBoundaryState {
  hasError: boolean;
  error: Error | null;
}

/** Catches what goes wrong while screens are drawn. The user can have them drawn again, and we hear of it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { hasError: false, error: null };

  static getDerivedStateFromError = (error: Error): ErrorBoundaryState => ({ hasError: true, error });

  override componentDidCatch(error: Error, info: ErrorInfo) {
    console.error('ErrorBoundary caught an error:', error, info);
    void markPendingCrashDiagnosticsUpload('ui_error_boundary', error, { ...info });
  }

  resetError = () => {
    this.setState({ hasError: false, error: null });
    this.props.onReset?.();
  };

  override render() {
    const { children, fallback } = this.props;
    const { hasError, error } = this.state;
    if (!hasError) return children;
    return fallback ?? <RenderError message={error?.message} onRetry={this.resetError} />;
  }
}

/** The theme lies below the boundary, and may be what has failed. */
function RenderError({ message, onRetry }: { message?: string; onRetry: () => void }) {
  const { getTranslation } = useContext(LanguageContext);
  return (
    <View role="alert" style={styles.screen}>
      <Text role="heading" style={styles.title}>
        {getTranslation('global:errorBoundary.title')}
      </Text>
      <Text style={styles.message}>{message || getTranslation('global:errorBoundary.defaultMessage')}</Text>
      <Pressable accessibilityRole="button" onPress={onRetry} style={styles.button}>
        <Text style={styles.buttonText}>{getTranslation('global:errorBoundary.retryButton')}</Text>
      </Pressable>
    </View>
  );
}

const { BACKGROUND, TEXT } = LIGHT_THEME;
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 32,
    backgroundColor: BACKGROUND.ROOT,
  },
  title: { ...TypographyStyles.h4, textAlign: 'center', color: TEXT.PRIMARY },
  message: { ...TypographyStyles.b2, marginTop: 12, textAlign: 'center', color: TEXT.SECONDARY },
  button: {
    marginTop: 24,
    minWidth: 160,
    height: 48,
    paddingHorizontal: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: PRIMARY,
  },
  buttonText: { ...TypographyStyles.h6, color: '#FFFFFF' },
});
