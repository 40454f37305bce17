import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '../controls/Button';
import CustomDrawer, { type CustomDrawerProps } from '../overlay/Drawer';
import ModalHeader from '../overlay/ModalHeader';
import ToastManager from '../overlay/ToastManager';
import Typography from '../theme/Typography';
import Specimen from './Specimen';

const DRAWERS: Record<string, Partial<CustomDrawerProps>> = {
  'bottom sheet': { position: 'bottom', width: '100%' },
  'with a text field': { position: 'bottom', keyboardAvoidBehavior: 'resize', gestureClosable: false },
  bar: { position: 'bottom', mask: false, scrollableContent: false },
  top: { position: 'top', cornerRadius: 16, maxHeight: '50%' },
  left: { position: 'left' },
  right: { position: 'right', width: 280, maskClosable: false },
};

export default function DrawerSection() {
  const { getTranslation } = useTranslation();
  const [opened, setOpened] = useState<string | null>(null);
  const [lines, setLines] = useState(2);
  const [note, setNote] = useState('');
  const close = () => setOpened(null);
  const text = getTranslation('me:other.deleteAccount.message');

  return (
    <Specimen title="CustomDrawer">
      {Object.entries(DRAWERS).map(([name, settings]) => (
        <View key={name}>
          <Button variant="secondary" onPress={() => setOpened(opened === name ? null : name)}>
            {name}
          </Button>
          <CustomDrawer
            {...settings}
            visible={opened === name}
            onDismiss={close}
            onCloseComplete={() => setLines(2)}
            header={
              settings.mask !== false && (
                <ModalHeader variant="sheet" title={getTranslation('main:historyOptions.desc1')} />
              )
            }
            footer={<Button onPress={close}>{getTranslation('global:buttons.confirm')}</Button>}
          >
            <View style={{ gap: 16, paddingTop: 4 }}>
              {name === 'with a text field' && (
                <TextInput accessibilityLabel="Note" value={note} onChangeText={setNote} placeholder={text} />
              )}
              {Array.from({ length: settings.mask === false ? 1 : lines }, (_, line) => (
                <Typography key={line} variant="b2">
                  {text}
                </Typography>
              ))}
              {settings.mask !== false && (
                <>
                  <Button variant="secondary" onPress={() => setLines(lines + 12)}>
                    More
                  </Button>
                  <Button variant="secondary" onPress={() => ToastManager.show(text)}>
                    Toast
                  </Button>
                </>
              )}
            </View>
          </CustomDrawer>
        </View>
      ))}
    </Specimen>
  );
}
