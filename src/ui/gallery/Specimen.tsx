import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Typography from '@/ui/theme/Typography';

interface SpecimenProps {
  /** What is shown, in the words of those who build screens. */
  title: string;
  children: ReactNode;
  /** For controls made for the whole width of the screen. */
  isFullWidth?: boolean;
}

export default function Specimen({ title, children, isFullWidth = false }: SpecimenProps) {
  return (
    <View style={styles.specimen}>
      <Typography variant="b3" color="TERTIARY">
        {title}
      </Typography>
      {isFullWidth ? <View style={styles.fullWidth}>{children}</View> : children}
    </View>
  );
}

const styles = StyleSheet.create({
  specimen: { gap: 12, marginBottom: 28 },
  // Undoes the padding of the gallery.
  fullWidth: { marginHorizontal: -16 },
});
