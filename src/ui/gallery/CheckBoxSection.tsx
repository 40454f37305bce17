import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox, { type CheckBoxProps } from '@/ui/controls/CheckBox';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

export default function CheckBoxSection() {
  const { getTranslation } = useTranslation();
  const short = <Typography variant="b2">{getTranslation('global:buttons.confirm')}</Typography>;
  const long = (
    <Typography variant="b3" style={styles.long}>
      {getTranslation('global:privacyAgreement.privacyAndTermsContent')}
    </Typography>
  );
  return (
    <>
      <Specimen title="Sizes 14, 18 and 20, round and square">
        <Toggle size={14} label={short} />
        <Toggle size={18} label={short} shape="square" />
        <Toggle size={20} label={short} labelPosition="left" />
      </Specimen>
      <Specimen title="Long text beside the box, which alone takes presses">
        <Toggle onlyBox label={long} accessibilityLabel={getTranslation('global:privacyAgreement.accept')} />
      </Specimen>
      <Specimen title="Disabled">
        <CheckBox isChecked disabled label={short} />
      </Specimen>
    </>
  );
}

function Toggle(props: CheckBoxProps) {
  const [isChecked, setIsChecked] = useState(true);
  return <CheckBox {...props} isChecked={isChecked} onChange={setIsChecked} />;
}

const styles = StyleSheet.create({ long: { flex: 1 } });
