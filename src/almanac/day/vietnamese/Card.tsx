/*
 * Gives the sections of the page a common look: a titled block, and within it tinted cards that
 * each hold a heading and a text.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import { Headed } from '../parts/Table';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <SectionTitle>{title}</SectionTitle>
      {children}
    </View>
  );
}

interface CardProps {
  title: string;
  /**
   * Left out, it reaches Headed as undefined, and the default colour there applies.
   */
  titleColor?: string;
  /** Shares the width with the card beside it. */
  isHalf?: boolean;
  /**
   * Text only, since Headed sets it straight into a Typography.
   */
  children: string;
}

/**
 * A half card grows by flex, so it belongs in a row. In a column the same style would act on its
 * height.
 */
export function Card({ title, titleColor, isHalf = false, children }: CardProps) {
  const { BACKGROUND } = useTheme().colors;
  return (
    <View style={[styles.card, isHalf && styles.half, { backgroundColor: BACKGROUND.QUATERNARY }]}>
      <Headed title={title} titleColor={titleColor}>
        {children}
      </Headed>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: SPACE.S, paddingVertical: SPACE.M },
  card: { borderRadius: RADIUS.CONTROL },
  half: { flex: 1 },
});
