import { useState, type ComponentProps } from 'react';
import { TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '../controls/Button';
import DeleteModal from '../overlay/DeleteModal';
import { useAppSheetActionStyles } from '../overlay/modalAppearance';
import ModalHeader from '../overlay/ModalHeader';
import { SheetAction } from '../overlay/SheetAction';
import SmoothBottomSheet from '../overlay/SmoothBottomSheet';
import Typography from '../theme/Typography';
import Specimen from './Specimen';

/** By name: how many lines it holds, and what else is special about it. */
const SHEETS: Record<string, { lines: number } & Partial<ComponentProps<typeof SmoothBottomSheet>>> = {
  short: { lines: 1 },
  long: { lines: 24 },
  'with a text field': { lines: 12, keyboardAvoidBehavior: 'resize' },
  stubborn: { lines: 2 },
};

export default function SheetSection() {
  const { getTranslation } = useTranslation();
  const actions = useAppSheetActionStyles();
  const [opened, setOpened] = useState<string | null>(null);
  const [shown, setShown] = useState('short');
  const [isAsking, setIsAsking] = useState(false);
  const [isSaving, setIsSaving] = useState(false);
  const [gone, setGone] = useState(0);
  const { lines, ...settings } = SHEETS[shown] ?? { lines: 0 };
  const text = getTranslation('me:other.deleteAccount.message');
  const close = () => setOpened(null);

  const save = async () => {
    setIsSaving(true);
    await new Promise((resolve) => setTimeout(resolve, 1000));
    setIsSaving(false);
    close();
  };

  return (
    <Specimen title={`SmoothBottomSheet. Gone ${gone} times. The stubborn one closes only by its buttons.`}>
      {Object.keys(SHEETS).map((name) => (
        <Button
          key={name}
          variant="secondary"
          onPress={() => {
            setShown(name);
            setOpened(name);
          }}
        >
          {name}
        </Button>
      ))}
      <SmoothBottomSheet
        {...settings}
        visible={opened !== null}
        onRequestClose={() => {
          if (opened !== 'stubborn') close();
        }}
        onDismiss={() => setGone((times) => times + 1)}
        header={<ModalHeader variant="sheet" title={getTranslation('global:share.formatTitle')} />}
        footer={
          <View style={actions.row}>
            <SheetAction tone="secondary" label={getTranslation('global:buttons.cancel')} onPress={close} />
            <SheetAction label={getTranslation('global:buttons.save')} busy={isSaving} onPress={save} />
          </View>
        }
        contentStyle={{ paddingHorizontal: 20, gap: 16 }}
      >
        {settings.keyboardAvoidBehavior && <TextInput accessibilityLabel="Note" placeholder={text} />}
        {Array.from({ length: lines }, (_, line) => (
          <Typography key={line} variant="b2">
            {text}
          </Typography>
        ))}
        <Button variant="secondary" onPress={() => setIsAsking(true)}>
          Dialog over the sheet
        </Button>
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
