import Lock from 'lucide-react-native/icons/lock';
import { TextField } from '@/ui/controls/TextField';

interface PasswordFieldProps {
  placeholder: string;
  value: string;
  onChangeText: (text: string) => void;
  onSubmit?: () => void;
  /** One that is being chosen: password managers offer one. */
  isNew?: boolean;
  /** With a switch that shows what is typed. */
  canShow?: boolean;
}

export const PasswordField = ({ isNew = false, canShow = false, ...field }: PasswordFieldProps) => (
  <TextField
    {...field}
    icon={Lock}
    autoComplete={isNew ? 'new-password' : 'current-password'}
    secure={canShow ? 'switch' : true}
  />
);
