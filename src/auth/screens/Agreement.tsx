import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PolicyText } from './PolicyText';

export type Agreement = ReturnType<typeof useAgreement>;

/** Whether the user has agreed to the policies on this visit, and whether the dialog is asking. */
export function useAgreement() {
  const [isGiven, setIsGiven] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  return { isGiven, setIsGiven, isAsking, setIsAsking };
}

interface AgreementRowProps {
  agreement: Agreement;
  /** At the right end, below the text where both don't fit on a line. */
  children?: ReactNode;
}

export function AgreementRow({ agreement, children }: AgreementRowProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  return (
    <View style={styles.row}>
      <CheckBox
        onlyBox
        accessibilityLabel={withoutTags(getTranslation('me:login.agreeInline'))}
        isChecked={agreement.isGiven}
        onChange={agreement.setIsGiven}
        size={18}
        label={
          <PolicyText
            i18nKey="me:login.agreeInline"
            style={[styles.text, { color: PAPER_TEXT }]}
            linkStyle={{ color: colors.TEXT.QUATERNARY }}
          />
        }
        style={styles.box}
      />
      {children && <View style={styles.end}>{children}</View>}
    </View>
  );
}

interface AgreementDialogProps {
  agreement: Agreement;
  /** The user agreed: what was asked for goes on. */
  onAgree: () => void;
}

/** Opens when somebody wants to go on without having ticked the box. */
export function AgreementDialog({ agreement, onAgree }: AgreementDialogProps) {
  const { getTranslation } = useTranslation();
  const { MODAL, BUTTON } = useTheme().colors;
  const close = () => agreement.setIsAsking(false);
  return (
    <ActionConfirmModal
      visible={agreement.isAsking}
      dialogSize="wide"
      title={getTranslation('me:agreeModal.title')}
      cancelText={getTranslation('me:agreeModal.disagree')}
      confirmText={getTranslation('me:agreeModal.agree')}
      onCancel={close}
      onConfirm={() => {
        close();
        agreement.setIsGiven(true);
        onAgree();
      }}
    >
      <PolicyText
        i18nKey="me:agreeModal.context"
        onOpen={close}
        style={[styles.question, { color: MODAL.PRIMARY.CONTENT }]}
        linkStyle={{ color: BUTTON.SOFT_PRIMARY.TEXT }}
      />
    </ActionConfirmModal>
  );
}

const withoutTags = (text: string) => text.replace(/<\/?\w+>/g, '');

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 8 },
  box: { width: 'auto', maxWidth: '100%' },
  end: { marginLeft: 'auto' },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 20 },
  question: { fontSize: 15, lineHeight: 24, textAlign: 'center' },
});
