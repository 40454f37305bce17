import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Switch } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';
import { EditRow } from './EditRow';

interface EditAdvancedSwitchRowProps {
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

/** The switch moves first; the form around it hears of it with the next frame. */
export function EditAdvancedSwitchRow({ label, value, onValueChange }: EditAdvancedSwitchRowProps) {
  const { colors, isDarkMode } = useTheme();
  const { SWITCH } = colors;
  const [shown, setShown] = useState(value);
  const [lastValue, setLastValue] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    setShown(value);
  }
  const frame = useRef(0);
  useEffect(() => () => cancelAnimationFrame(frame.current), []);
  return (
    <EditRow label={label}>
      <Switch
        accessibilityLabel={label}
        value={shown}
        onValueChange={(next) => {
          setShown(next);
          cancelAnimationFrame(frame.current);
          frame.current = requestAnimationFrame(() => onValueChange(next));
        }}
        trackColor={{ false: SWITCH.TRACK_OFF, true: SWITCH.TRACK_ON }}
        thumbColor={isDarkMode ? SWITCH.THUMB_DARK : SWITCH.THUMB_LIGHT}
        style={styles.switch}
      />
    </EditRow>
  );
}

const styles = StyleSheet.create({ switch: { transform: [{ scale: 0.82 }] } });
