/*
 * Frames a section of the invitation screen: a heading row with an optional icon before the title,
 * and the caller's content below it on a raised card.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';

interface InviteCardProps {
  title: string;
  /**
   * When left out, the title moves to the row's start, since the gap lies only between children
   * that exist.
   */
  icon?: ReactNode;
  children: ReactNode;
}

/** A section of the invitation screen. */
export function InviteCard({ title, icon, children }: InviteCardProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD }]}>
      <View style={styles.heading}>
        {icon}
        <SectionTitle>{title}</SectionTitle>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACE.M, padding: SPACE.L, borderRadius: RADIUS.BOX, boxShadow: SHADOW.LOW },
  heading: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
});
