import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import { DialogName } from '@/ui/overlay/DialogName';
import Popover from '@/ui/overlay/Popover';
import type { Anchor } from '@/ui/overlay/popoverPlace';
import { useTheme } from '@/ui/theme/ThemeContext';

interface CharacterSlotProps {
  /** Of its pillar. */
  title: string;
  character: string;
  isChosen: boolean;
  /** The characters to choose from, in two rows. */
  options: readonly string[];
  isOpen: boolean;
  onOpen: () => void;
  onClose: () => void;
  onChoose: (character: string) => void;
}

/** One character of a chart, and the popover in which it is chosen. */
export function CharacterSlot({
  title,
  character,
  isChosen,
  options,
  isOpen,
  onOpen,
  onClose,
  onChoose,
}: CharacterSlotProps) {
  const { GANZHI, POPOVER } = useTheme().colors;
  const button = useRef<View>(null);
  const [anchor, setAnchor] = useState<Anchor | null>(null);
  useEffect(() => {
    if (isOpen) button.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
  }, [isOpen]);

  const look = isChosen ? GANZHI.SELECTED : GANZHI.UNSELECTED;
  const half = options.length / 2;
  return (
    <>
      <NativePressable
        ref={button}
        accessibilityLabel={`${title} ${character}`}
        accessibilityState={{ expanded: isOpen, selected: isChosen }}
        onPress={onOpen}
        style={[styles.slot, { backgroundColor: look.BACKGROUND }]}
      >
        <Text style={[styles.character, { color: GANZHI.TEXT }]}>{character}</Text>
      </NativePressable>
      {anchor && (
        <Popover
          visible={isOpen}
          anchor={anchor}
          onRequestClose={onClose}
          onClosed={() => setAnchor(null)}
          style={[styles.popover, { backgroundColor: POPOVER.BACKGROUND }]}
        >
          <DialogName>{title}</DialogName>
          {[options.slice(0, half), options.slice(half)].map((row, index) => (
            <View key={index} style={styles.options}>
              {row.map((option) => (
                <NativePressable
                  key={option}
                  accessibilityLabel={option}
                  accessibilityState={{ selected: isChosen && option === character }}
                  onPress={() => onChoose(option)}
                  style={[styles.option, { backgroundColor: POPOVER.ITEM_BACKGROUND }]}
                >
                  <Text style={[styles.character, { color: POPOVER.TEXT }]}>{option}</Text>
                </NativePressable>
              ))}
            </View>
          ))}
        </Popover>
      )}
    </>
  );
}

/** In the place of an hour that isn't known. */
export function UnknownCharacter() {
  const { GANZHI } = useTheme().colors;
  return (
    <View aria-hidden style={[styles.slot, { backgroundColor: GANZHI.UNSELECTED.BACKGROUND }]}>
      <Text style={[styles.character, { color: GANZHI.TEXT }]}>*</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { width: 52, height: 52, borderRadius: 26, alignItems: 'center', justifyContent: 'center' },
  character: { fontSize: 20, lineHeight: 28 },
  popover: { borderRadius: 12, padding: 10, gap: 8 },
  options: { flexDirection: 'row', gap: 8 },
  option: { width: 40, height: 40, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
});
