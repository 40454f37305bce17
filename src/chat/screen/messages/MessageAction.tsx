import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';
import Share from 'lucide-react-native/icons/share';
import Trash from 'lucide-react-native/icons/trash';
import { ActivityIndicator, View } from 'react-native';
import { useTheme } from '@/ui/theme/ThemeContext';

/** Something that can be done with a message, from the menu of a long press or from the bar under it. */
export interface MessageAction {
  key: keyof typeof ICONS;
  accessibilityLabel: string;
  isBusy?: boolean;
  onPress: () => void;
}

const ICONS = { edit: Pencil, share: Share, copy: Copy, delete: Trash };

interface MessageActionIconProps {
  action: MessageAction;
  /** Of the room around the icon. */
  slot: number;
  strokeWidth: number;
}

export function MessageActionIcon({ action, slot, strokeWidth }: MessageActionIconProps) {
  const color = useTheme().colors.ICON.MENU;
  const Icon = ICONS[action.key];
  return (
    <View aria-hidden style={{ width: slot, height: slot, alignItems: 'center', justifyContent: 'center' }}>
      {action.isBusy ? (
        <ActivityIndicator size={18} color={color} />
      ) : (
        <Icon size={20} strokeWidth={strokeWidth} color={color} />
      )}
    </View>
  );
}
