import { useTranslation } from '@/i18n/useTranslation';
import Button from '../controls/Button';
import ToastManager from '../overlay/ToastManager';
import { triggerButtonHaptic } from '../util/haptics';
import Specimen from './Specimen';

export default function ToastSection() {
  const { getTranslation } = useTranslation();
  const short = getTranslation('global:info.deleteSuccess');
  const long = getTranslation('global:versionUpgrade.featureMessage');
  return (
    <>
      <Specimen title="ToastManager: a new toast takes the place of the last">
        <Button onPress={() => ToastManager.show(short)}>short</Button>
        <Button onPress={() => ToastManager.show(long)}>long</Button>
        <Button onPress={() => ToastManager.show(long, { position: 'bottom' })}>at the bottom</Button>
      </Specimen>
      <Specimen title="triggerButtonHaptic (phones only)">
        <Button onPress={triggerButtonHaptic}>{getTranslation('global:buttons.confirm')}</Button>
      </Specimen>
    </>
  );
}
