import Mail from 'lucide-react-native/icons/mail';
import { useState } from 'react';
import { useTranslation } from '@/i18n/useTranslation';
import { TextField } from '@/ui/controls/TextField';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

export default function FieldsSection() {
  const { getTranslation: t } = useTranslation();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('secret');
  const [message, setMessage] = useState('');
  const field = { value: email, onChangeText: setEmail, placeholder: t('me:login.emailPlaceholder') };
  return (
    <>
      <Specimen title="Icon, clear button">
        <TextField {...field} canClear icon={Mail} />
      </Specimen>
      <Specimen title="Label, hint">
        <TextField {...field} label={t('onboarding:nickname')} hint={t('onboarding:nameHint')} />
      </Specimen>
      <Specimen title="Error">
        <TextField {...field} icon={Mail} error={t('me:login.emailOnlyInvalid')} />
      </Specimen>
      <Specimen title="Secure, with a switch">
        <TextField
          secure="switch"
          placeholder={t('me:login.passwordPlaceholder')}
          value={password}
          onChangeText={setPassword}
        />
      </Specimen>
      <Specimen title="Several lines, with something in the corner">
        <TextField
          multiline
          maxLength={5000}
          placeholder={t('me:feedback.inputPlaceholder')}
          value={message}
          onChangeText={setMessage}
          right={
            <Typography variant="b3" color="TERTIARY">
              {message.length}/5000
            </Typography>
          }
        />
      </Specimen>
    </>
  );
}
