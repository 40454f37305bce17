import { useState } from 'react';
import { TextInput } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '../controls/Button';
import ActionConfirmModal from '../overlay/ActionConfirmModal';
import { confirm } from '../overlay/confirm';
import DeleteModal from '../overlay/DeleteModal';
import MessageDialog, { MessageDialogBody } from '../overlay/MessageDialog';
import { NameDialog } from '../overlay/NameDialog';
import TipsModel from '../overlay/TipsModel';
import Typography from '../theme/Typography';
import Specimen from './Specimen';

type DialogName =
  'confirm' | 'input' | 'name' | 'message' | 'compact' | 'delete' | 'failing delete' | 'web tip' | 'text tip';

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export default function DialogSection() {
  const { getTranslation } = useTranslation();
  const [opened, setOpened] = useState<DialogName | null>(null);
  const [answer, setAnswer] = useState('…');
  const [confirmed, setConfirmed] = useState(0);
  const close = () => setOpened(null);
  const title = getTranslation('me:other.deleteAccount.title');
  const text = getTranslation('me:other.deleteAccount.message');
  const labels = {
    cancelText: getTranslation('global:versionUpgrade.featureCancel'),
    confirmText: getTranslation('global:versionUpgrade.featureConfirm'),
  };
  const opener = (name: DialogName) => (
    <Button variant="secondary" onPress={() => setOpened(name)}>
      {name}
    </Button>
  );

  return (
    <>
      <Specimen title={`ActionConfirmModal. Confirmed ${confirmed} times; it takes a second.`}>
        {opener('confirm')}
        <ActionConfirmModal
          {...labels}
          visible={opened === 'confirm'}
          title={title}
          onCancel={close}
          onConfirm={() => {
            setConfirmed((times) => times + 1);
            return wait(1000).then(close);
          }}
        >
          <Typography variant="b2" style={{ textAlign: 'center' }}>
            {text}
          </Typography>
        </ActionConfirmModal>
        {opener('input')}
        <ActionConfirmModal
          {...labels}
          visible={opened === 'input'}
          dialogSize="wide"
          title={title}
          confirmLoading
          onCancel={close}
        >
          <TextInput accessibilityLabel={title} placeholder={text} multiline style={{ minHeight: 88 }} />
        </ActionConfirmModal>
      </Specimen>
      <Specimen title="NameDialog">
        {opener('name')}
        {opened === 'name' && (
          <NameDialog
            title={title}
            placeholder={title}
            name={title}
            maxLength={60}
            onClose={close}
            onRename={() => wait(1000).then(() => 'no network')}
          />
        )}
      </Specimen>
      <Specimen title={`confirm(). The last answer: ${answer}`}>
        {[false, true].map((destructive) => (
          <Button
            key={String(destructive)}
            variant="secondary"
            onPress={async () => setAnswer(String(await confirm({ title, message: text, destructive })))}
          >
            {destructive ? 'destructive question' : 'question'}
          </Button>
        ))}
      </Specimen>
      <Specimen title="MessageDialog">
        {opener('message')}
        {opener('compact')}
        <MessageDialog
          visible={opened === 'message' || opened === 'compact'}
          compactHeader={opened === 'compact'}
          onVisibleChange={close}
          explainTitle={title}
          explain={[1, 2, 3, 4, 5, 6, 7, 8].map((block) => (
            <MessageDialogBody key={block}>
              <Typography variant="b2">{text}</Typography>
            </MessageDialogBody>
          ))}
        />
      </Specimen>
      <Specimen title="DeleteModal">
        {opener('delete')}
        {opener('failing delete')}
        <DeleteModal
          visible={opened === 'delete' || opened === 'failing delete'}
          title={title}
          label={text}
          closeModal={close}
          confirmModal={async () => {
            await wait(1000);
            if (opened === 'failing delete') throw new Error('no network');
            close();
          }}
        />
      </Specimen>
      <Specimen title="TipsModel">
        {opener('web tip')}
        {opener('text tip')}
        <TipsModel
          open={opened === 'web tip' || opened === 'text tip'}
          onOpenChange={close}
          title={title}
          tipContent={opened === 'web tip' ? 'https://example.org/' : text}
        />
      </Specimen>
    </>
  );
}
