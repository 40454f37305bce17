/*
 * Keeps a switch's position apart from the value the form holds, so that the thumb need not wait
 * for the form to render.
 */
import { useEffect, useRef, useState } from 'react';
import { Switch } from '@/ui/controls/Switch';
import { EditRow } from './EditRow';

interface EditAdvancedSwitchRowProps {
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

/** The switch moves first; the form around it hears of it with the next frame. */
export function EditAdvancedSwitchRow({ label, value, onValueChange }: EditAdvancedSwitchRowProps) {
  const [shown, setShown] = useState(value);
  // Compared during render: a value changed from outside, as by a reset, replaces the shown one
  // before anything is painted.
  const [lastValue, setLastValue] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    setShown(value);
  }
  const frame = useRef(0);
  // A report still waiting is dropped when the row goes away.
  useEffect(() => () => cancelAnimationFrame(frame.current), []);
  return (
    <EditRow label={label}>
      <Switch
        accessibilityLabel={label}
        isOn={shown}
        onChange={(next) => {
          setShown(next);
          // Two flips within one frame report only the last.
          cancelAnimationFrame(frame.current);
          frame.current = requestAnimationFrame(() => onValueChange(next));
        }}
        scale={0.82}
      />
    </EditRow>
  );
}
