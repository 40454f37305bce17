import type { ReactNode } from 'react';
import { Trans } from 'react-i18next';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { TextLink } from '@/ui/controls/TextLink';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { DialogName } from '@/ui/overlay/DialogName';
import MessageDialog, { MessageDialogBody } from '@/ui/overlay/MessageDialog';
import { TABBAR_ACTIVE } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useLiveText } from '@/ui/util/LiveText';
import { ProgressBarCustom } from '../cards/ProgressBar';
import { formatBytes } from './formatBytes';
import type { ReportDownloadState } from './ReportDownload';

interface ReportDownloadDialogProps {
  visible: boolean;
  step: ReportDownloadState['downloadStep'];
  /** 0 to 1 */
  progress: number;
  bytes: ReportDownloadState['downloadBytes'];
  onClose: () => void;
  onDownload: () => void;
  onRetry: () => void;
}

/** Where the file of the reports is on its way. Where the user has to do something, the text itself is the button. */
export function ReportDownloadDialog({
  visible,
  step,
  progress,
  bytes,
  onClose,
  onDownload,
  onRetry,
}: ReportDownloadDialogProps) {
  const { getTranslation } = useTranslation();
  const { MODAL, TEXT } = useTheme().colors;
  const action = step === 'generated' ? onDownload : step === 'error' ? onRetry : undefined;
  const isWaiting = step === 'unstarted' || step === 'generating';
  const isLoading = step === 'downloading' || step === 'saved';
  const percent = Math.round((progress || 0) * 100);
  const size = bytes.expected > 0 ? ` · ${formatBytes(bytes.written)} / ${formatBytes(bytes.expected)}` : '';

  // Without the tags around what can be pressed.
  const region = useLiveText(
    visible ? getTranslation(`dashboard:download.${step}`).replace(/<[^>]*>/g, '') : undefined,
  );

  return (
    <MessageDialog
      visible={visible}
      onVisibleChange={onClose}
      compactHeader
      explain={
        <MessageDialogBody style={styles.body}>
          <DialogName>{getTranslation('dashboard:tool.save')}</DialogName>
          {isWaiting && <LoadingIndicator isLoading size={24} />}
          <Text {...region} style={[styles.text, { color: MODAL.PRIMARY.CONTENT }]}>
            <Trans i18nKey={`dashboard:download.${step}`} components={{ 1: <Action onPress={action} /> }} />
          </Text>
          {isLoading && (
            <View style={styles.progress}>
              <ProgressBarCustom progress={progress} color={TEXT.PRIMARY} style={styles.bar} />
              <Text style={styles.size}>{`${percent}%${size}`}</Text>
            </View>
          )}
        </MessageDialogBody>
      }
    />
  );
}

/** Otherwise the words would hold on to the sentence before them, where no space stands between. */
const MAY_BREAK = '\u200B';

/** The marked words of the text. */
const Action = ({ onPress, children }: { onPress?: () => void; children?: ReactNode }) =>
  onPress ? (
    <>
      {MAY_BREAK}
      <TextLink onPress={onPress} style={styles.action}>
        {unbroken([' ', children, ' '].join(''))}
      </TextLink>
    </>
  ) : (
    children
  );

/** The ground behind the words would break with them. East Asian lines break between any two letters. */
const unbroken = (text: string) =>
  text.replaceAll(' ', '\u00A0').replace(/[\u3040-\ud7a3]/g, (letter) => `${letter}\u2060`);

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 16 },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  // The light gold can't be read on the dialog's own ground.
  action: { fontWeight: '600', color: '#f9d194', backgroundColor: TABBAR_ACTIVE, borderRadius: 6 },
  progress: { width: '100%', alignItems: 'center', gap: 6 },
  bar: { height: 6, borderRadius: 3 },
  size: { fontSize: 12, lineHeight: 18, color: '#7a7a7a' },
});
