import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';

interface PageProps {
  minimumHeight?: number;
  children: ReactNode;
}

/** The paper of a day. */
export function Page({ minimumHeight, children }: PageProps) {
  return <View style={[styles.page, !!minimumHeight && { minHeight: minimumHeight }]}>{children}</View>;
}

interface FrameProps {
  /** Takes the height that is left on the page. */
  isFilling?: boolean;
  children?: ReactNode;
}

/** The double line that printed almanacs have around their tables. */
export function Frame({ isFilling = false, children }: FrameProps) {
  const borderColor = useTheme().colors.BORDER.PRIMARY;
  return (
    <View style={[styles.outerLine, isFilling && styles.filling, { borderColor }]}>
      <View style={[styles.innerLine, { borderColor }]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', paddingHorizontal: SPACE.S, paddingTop: SPACE.XS, paddingBottom: SPACE.L },
  outerLine: { padding: 2, borderWidth: 2 },
  filling: { flexGrow: 1 },
  innerLine: { flexGrow: 1, borderWidth: 1 },
});
