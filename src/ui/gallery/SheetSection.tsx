import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '../controls/Button';
import DeleteModal from '../overlay/DeleteModal';
import ModalHeader from '../overlay/ModalHeader';
import SmoothBottomSheet from '../overlay/SmoothBottomSheet';
import Typography from '../theme/Typography';
import Specimen from './Specimen';

export default function SheetSection() {
  const { getTranslation } = useTranslation();
  const [opened, setOpened] = useState<'short' | 'long' | 'stubborn' | null>(null);
  const [isAsking, setIsAsking] = useState(false);
  const [gone, setGone] = useState(0);
  const text = getTranslation('me:other.deleteAccount.message');
  const close = () => setOpened(null);

  return (
    <Specimen title={`SmoothBottomSheet. Gone ${gone} times. The stubborn one closes only by its button.`}>
      {(['short', 'long', 'stubborn'] as const).map((name) => (
        <Button key={name} variant="secondary" onPress={() => setOpened(name)}>
          {name}
        </Button>
      ))}
      <SmoothBottomSheet
        visible={opened !== null}
        onRequestClose={() => {
          if (opened !== 'stubborn') close();
        }}
        onDismiss={() => setGone((times) => times + 1)}
        contentStyle={{ paddingHorizontal: 20 }}
      >
        <ModalHeader variant="sheet" title={getTranslation('global:share.formatTitle')} />
        <View style={{ gap: 16 }}>
          {Array.from({ length: opened === 'long' ? 24 : 2 }, (_, line) => (
            <Typography key={line} variant="b2">
              {text}
            </Typography>
          ))}
          <Button variant="secondary" onPress={() => setIsAsking(true)}>
            Dialog over the sheet
          </Button>
          <Button onPress={close}>{getTranslation('global:buttons.confirm')}</Button>
        </View>
        <DeleteModal
          visible={isAsking}
          title={getTranslation('me:other.deleteAccount.title')}
          label={text}
          closeModal={() => setIsAsking(false)}
          confirmModal={() => {
            setIsAsking(false);
            close();
          }}
        />
      </SmoothBottomSheet>
    </Specimen>
  );
}
