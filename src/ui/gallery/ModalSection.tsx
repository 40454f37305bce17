import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '../controls/Button';
import AppModal, { showAppModalAlert, type AppModalProps } from '../overlay/AppModal';
import { useAppSheetActionStyles } from '../overlay/modalAppearance';
import ModalHeader from '../overlay/ModalHeader';
import ToastManager from '../overlay/ToastManager';
import { SheetAction } from '../overlay/SheetAction';
import Typography from '../theme/Typography';
import Specimen from './Specimen';

const WINDOWS: Record<string, Partial<AppModalProps>> = {
  dialog: {},
  'wide dialog': { dialogSize: 'wide' },
  sheet: { variant: 'sheet' },
  'custom sheet': {
    variant: 'sheet',
    sheetAppearance: 'custom',
    contentStyle: { backgroundColor: '#FFFBF5', borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  },
  'fading sheet': {
    variant: 'sheet',
    sheetAppearance: 'custom',
    animationType: 'fade',
    contentStyle: { height: 372, borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  },
  fullscreen: { variant: 'fullscreen', transparent: false, backdropVisible: false, animationType: 'slide' },
  floating: {
    variant: 'floating',
    contentStyle: { width: 240, borderRadius: 16, backgroundColor: '#FFFBF5' },
  },
};

export default function ModalSection() {
  const { getTranslation } = useTranslation();
  const [opened, setOpened] = useState<string | null>(null);
  const close = () => setOpened(null);

  return (
    <>
      <Specimen title="AppModal">
        {Object.entries(WINDOWS).map(([name, settings]) => (
          <View key={name}>
            <Button variant="secondary" onPress={() => setOpened(name)}>
              {name}
            </Button>
            <AppModal {...settings} visible={opened === name} onBackdropPress={close}>
              <ModalHeader
                variant={settings.variant === 'sheet' ? 'sheet' : 'dialog'}
                title={getTranslation('global:versionUpgrade.featureTitle')}
                onClose={close}
              />
              <ModalContent onClose={close} />
            </AppModal>
          </View>
        ))}
      </Specimen>
      <AlertSpecimens />
    </>
  );
}

/** Everything that must stay usable over an open window. */
function ModalContent({ onClose }: { onClose: () => void }) {
  const { getTranslation } = useTranslation();
  const actions = useAppSheetActionStyles();
  const message = getTranslation('global:versionUpgrade.featureMessage');
  return (
    <View style={styles.content}>
      <Typography variant="b2">{message}</Typography>
      <TextInput accessibilityLabel="Note" placeholder="…" style={styles.input} />
      <Button variant="secondary" onPress={() => ToastManager.show(message)}>
        Toast
      </Button>
      <Button
        variant="secondary"
        onPress={() =>
          showAppModalAlert(getTranslation('me:logout'), message, [
            { text: getTranslation('global:buttons.cancel'), style: 'cancel' },
            { text: getTranslation('global:buttons.confirm'), onPress: onClose },
          ])
        }
      >
        Alert that closes both
      </Button>
      <View style={actions.row}>
        <SheetAction
          tone="secondary"
          label={getTranslation('global:versionUpgrade.featureCancel')}
          onPress={onClose}
        />
        <SheetAction label={getTranslation('global:versionUpgrade.featureConfirm')} onPress={onClose} />
      </View>
    </View>
  );
}

function AlertSpecimens() {
  const { getTranslation } = useTranslation();
  const [answer, setAnswer] = useState('…');
  const button = (key: string, style?: 'cancel' | 'destructive') => {
    const text = getTranslation(key);
    return { text, style, onPress: () => setAnswer(text) };
  };
  const title = getTranslation('me:other.deleteAccount.title');
  const message = getTranslation('me:other.deleteAccount.message');
  const cancel = button('global:versionUpgrade.featureCancel', 'cancel');
  const confirm = button('global:versionUpgrade.featureConfirm');
  const remove = button('me:other.deleteAccount.title', 'destructive');
  const cancelable = { cancelable: true, onDismiss: () => setAnswer('dismissed') };

  return (
    <Specimen title={`Alerts. The last answer: ${answer}`}>
      <Button onPress={() => showAppModalAlert(title, message, [cancel, remove])}>two buttons</Button>
      <Button onPress={() => showAppModalAlert(title, message, [confirm, remove, cancel], cancelable)}>
        three buttons, can be dismissed
      </Button>
      <Button
        onPress={() =>
          showAppModalAlert(title, `${message} ${message}`, [cancel, confirm], { prominentContent: true })
        }
      >
        prominent
      </Button>
      <Button onPress={() => showAppModalAlert(title, '', [confirm])}>title only</Button>
      <Button onPress={() => showAppModalAlert('', message, [], cancelable)}>message only</Button>
      <Button onPress={() => showAppModalAlert(title, `${message}\n\n`.repeat(12), [cancel, confirm])}>
        too long for the screen
      </Button>
    </Specimen>
  );
}

const styles = StyleSheet.create({
  content: { padding: 20, gap: 12 },
  input: { borderWidth: 1, borderColor: '#D9D9D9', borderRadius: 8, padding: 12, fontSize: 14 },
});
