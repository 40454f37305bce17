import { StyleSheet, View, type ImageRequireSource, type StyleProp, type ViewStyle } from 'react-native';
import Button from '../controls/Button';
import { AppImage } from '../media/AppImage';
import { PAPER_TEXT } from '../theme/Colors';
import { SPACE } from '../theme/Measures';
import Typography from '../theme/Typography';

interface EmptyStateProps {
  picture?: ImageRequireSource;
  title?: string;
  text?: string;
  /** The way on from here; a quiet one doesn't lead anywhere. */
  action?: { label: string; onPress: () => unknown; isQuiet?: boolean };
  style?: StyleProp<ViewStyle>;
}

/** Stands where there is nothing to show: in an empty list, at the end of a road, before a sign-in. */
export function EmptyState({ picture, title, text, action, style }: EmptyStateProps) {
  return (
    <View style={[styles.box, style]}>
      {picture !== undefined && (
        <AppImage aria-hidden source={picture} contentFit="contain" style={styles.picture} />
      )}
      {title !== undefined && (
        <Typography variant="h5" accessibilityRole="header" color="PRIMARY" style={styles.text}>
          {title}
        </Typography>
      )}
      {text !== undefined && (
        // Lists have no room for much larger texts.
        <Typography variant="b2" color={PAPER_TEXT} maxFontSizeMultiplier={1.3} style={styles.text}>
          {text}
        </Typography>
      )}
      {action && (
        <Button
          variant={action.isQuiet ? 'secondary' : 'primary'}
          onPress={action.onPress}
          style={action.isQuiet ? undefined : styles.button}
        >
          {action.label}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.M, padding: SPACE.XL },
  picture: { width: 138, height: 138 },
  text: { textAlign: 'center' },
  button: { width: '100%', maxWidth: 340, marginTop: SPACE.M },
});
