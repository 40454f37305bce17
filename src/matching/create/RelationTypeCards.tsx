/*
 * Shows the kinds of relation as a grid of cards, one for each entry of `RELATION_TILES`, and
 * marks the selected one. The choice belongs to the parent: a press only reports the type, and the
 * mark moves when `selected` comes back changed.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { RELATION_TILES } from '../relationTiles';
import type { RelationMatchType } from '../types';

interface RelationTypeCardsProps {
  selected: RelationMatchType;
  onSelect: (type: RelationMatchType) => void;
}

export function RelationTypeCards({ selected, onSelect }: RelationTypeCardsProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { width, fontScale } = useWindowDimensions();
  // Three cards take 96% of a row and two take 97%; `space-between` turns the rest into the gaps.
  // Wider cards would wrap early. Large text needs the room, so from a font scale of 1.25 there
  // are two in a row even on a wide window.
  const cardWidth = width >= 680 && fontScale < 1.25 ? '32%' : '48.5%';
  return (
    <View style={styles.grid}>
      {RELATION_TILES.map(({ type, relationKey, Icon }) => {
        // Colours and the tick show this to the eye only. Screen readers get it from
        // `accessibilityState`, which is why the badge is hidden from them.
        const isSelected = type === selected;
        return (
          <NativePressable
            key={type}
            accessibilityState={{ selected: isSelected }}
            onPress={() => onSelect(type)}
            style={[
              styles.card,
              {
                width: cardWidth,
                backgroundColor: colors.BACKGROUND.CARD,
                borderColor: colors.BORDER.PRIMARY,
              },
              isSelected && {
                backgroundColor: colors.BACKGROUND.QUINARY,
                borderColor: colors.TEXT.QUATERNARY,
              },
            ]}
          >
            <Icon aria-hidden size={20} color={colors.TEXT.QUATERNARY} style={styles.icon} />
            <Text style={[styles.label, { color: colors.TEXT.PRIMARY }]}>{t(relationKey)}</Text>
            {isSelected && (
              <View aria-hidden style={[styles.badge, { backgroundColor: colors.TEXT.QUATERNARY }]}>
                <Check size={12} color="#FFFFFF" strokeWidth={3} />
              </View>
            )}
          </NativePressable>
        );
      })}
    </View>
  );
}

/**
 * The badge reaches 22 into the card from the right, 4 of offset and 18 of width. The right
 * padding of 24 keeps the label clear of it, so the two numbers have to change together.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  card: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.S,
    paddingVertical: 10,
    paddingLeft: SPACE.M,
    paddingRight: 24,
    borderWidth: 1,
    borderRadius: RADIUS.CARD,
  },
  // In the browser it would give way to a long name.
  icon: { flexShrink: 0 },
  label: { flexShrink: 1, fontSize: 14, lineHeight: 19, fontWeight: '500' },
  badge: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
