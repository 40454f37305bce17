import { Platform, Switch as PlatformSwitch } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';

interface SwitchProps {
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  accessibilityLabel: string;
  disabled?: boolean;
  /** As a share of the platform's size. */
  scale?: number;
}

/** The platform's switch in the app's colours. */
export function Switch({ isOn, onChange, accessibilityLabel, disabled = false, scale = 1 }: SwitchProps) {
  const { SWITCH } = useTheme().colors;
  return (
    <PlatformSwitch
      {...(Platform.OS === 'web' && { activeThumbColor: SWITCH.THUMB_LIGHT })}
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ checked: isOn, disabled }}
      disabled={disabled}
      ios_backgroundColor={SWITCH.TRACK_OFF}
      onValueChange={onChange}
      style={scale !== 1 && { transform: [{ scale }] }}
      thumbColor={SWITCH.THUMB_LIGHT}
      trackColor={{ false: SWITCH.TRACK_OFF, true: SWITCH.TRACK_ON }}
      value={isOn}
    />
  );
}
