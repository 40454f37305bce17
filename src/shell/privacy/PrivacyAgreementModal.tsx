import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import NativePressable from '@/ui/controls/NativePressable';
import { TextLink } from '@/ui/controls/TextLink';
import { WebPage } from '@/ui/media/WebPage';
import AppModal, { showAppModalAlert } from '@/ui/overlay/AppModal';
import { DialogBody } from '@/ui/overlay/DialogBody';
import { DialogHeading } from '@/ui/overlay/DialogHeading';
import { useTheme } from '@/ui/theme/ThemeContext';
import { policyDocumentAddress, type PolicyDocument } from '@/ui/util/policyDocuments';

interface PrivacyAgreementModalProps {
  visible: boolean;
  onAccept: () => void;
  /** The dialog has said what that means, and stays. */
  onDecline: () => void;
}

/** Asks for the user's agreement to the policies, which can be read right here. Only an agreement closes it. */
export function PrivacyAgreementModal({ visible, onAccept, onDecline }: PrivacyAgreementModalProps) {
  const [page, setPage] = useState<'main' | PolicyDocument>('main');
  if (!visible && page !== 'main') setPage('main');
  const goBack = () => setPage('main');

  return (
    <AppModal visible={visible} dialogSize="wide" onRequestClose={goBack}>
      {page === 'main' ? (
        <Agreement onOpen={setPage} onAccept={onAccept} onDecline={onDecline} />
      ) : (
        <Policy document={page} onBack={goBack} onAccept={onAccept} />
      )}
    </AppModal>
  );
}

interface AgreementProps extends Omit<PrivacyAgreementModalProps, 'visible'> {
  onOpen: (document: PolicyDocument) => void;
}

function Agreement({ onOpen, onAccept, onDecline }: AgreementProps) {
  const t = useTexts();
  const { language } = useTranslation();
  const { height } = useWindowDimensions();
  const { colors } = useTheme();
  const paragraph = [styles.paragraph, { color: colors.MODAL.PRIMARY.CONTENT }];
  const { beforeLink, afterLink } = SPACES[language];
  const link = (document: PolicyDocument) => (
    <TextLink
      onPress={() => onOpen(document)}
      style={[styles.link, { color: colors.BUTTON.PRIMARY.BACKGROUND }]}
    >
      {t(`${document}Link`)}
    </TextLink>
  );

  const decline = () => {
    showAppModalAlert(t('tip'), t('alert'), [{ text: t('confirm') }], { cancelable: false });
    onDecline();
  };

  return (
    <>
      <Header title={t('title')} />
      <DialogBody
        style={{ maxHeight: Math.max(180, Math.round(0.72 * height) - 176) }}
        contentContainerStyle={styles.texts}
      >
        <Text style={[paragraph, styles.introduction]}>{t('content')}</Text>
        <Text style={paragraph}>
          {t('privacyContent') + beforeLink}
          {link('privacy')}
          {afterLink + t('termsContent') + beforeLink}
          {link('terms')}
          {t('privacyAndTerms')}
        </Text>
        <Text style={paragraph}>{t('privacyAndTermsContent')}</Text>
        <Text style={paragraph}>{t('privacyAndTermsDecline')}</Text>
      </DialogBody>
      <Actions>
        <Button variant="secondary" size="large" allowTextWrap style={styles.button} onPress={decline}>
          {t('decline')}
        </Button>
        <Button allowTextWrap style={styles.button} onPress={onAccept}>
          {t('accept')}
        </Button>
      </Actions>
    </>
  );
}

/** What stands between the words of a sentence that is put together here. Korean ties "and" to the word before. */
const SPACES: Record<LanguageEnum, { beforeLink: string; afterLink: string }> = {
  en: { beforeLink: ' ', afterLink: ' ' },
  vi: { beforeLink: ' ', afterLink: ' ' },
  ko: { beforeLink: ' ', afterLink: '' },
  ja: { beforeLink: '', afterLink: '' },
  zh_cn: { beforeLink: '', afterLink: '' },
  zh_tw: { beforeLink: '', afterLink: '' },
};

interface PolicyProps {
  document: PolicyDocument;
  onBack: () => void;
  onAccept: () => void;
}

function Policy({ document, onBack, onAccept }: PolicyProps) {
  const t = useTexts();
  const { language } = useTranslation();
  const { theme } = useTheme();
  const { height } = useWindowDimensions();

  return (
    <View style={{ height: Math.min(Math.max(360, Math.round(0.62 * height)), 560), flexShrink: 1 }}>
      <Header title={t(document)} onBack={onBack} />
      <WebPage
        address={policyDocumentAddress(document, language)}
        title={t(document)}
        scriptBeforeContent={`window.theme = ${JSON.stringify(theme)};`}
      />
      <Actions>
        <Button variant="secondary" size="large" allowTextWrap style={styles.button} onPress={onBack}>
          {t('back')}
        </Button>
        <Button allowTextWrap style={styles.button} onPress={onAccept}>
          {t('agree')}
        </Button>
      </Actions>
    </View>
  );
}

function Header({ title, onBack }: { title: string; onBack?: () => void }) {
  const t = useTexts();
  const { MODAL } = useTheme().colors;
  return (
    <View
      style={[
        styles.header,
        { borderColor: MODAL.PRIMARY.BORDER_COLOR, paddingHorizontal: onBack ? 48 : 20 },
      ]}
    >
      {onBack && (
        <NativePressable accessibilityLabel={t('back')} hitSlop={10} onPress={onBack} style={styles.back}>
          <ChevronLeft size={24} color={MODAL.PRIMARY.TITLE} />
        </NativePressable>
      )}
      <DialogHeading style={styles.title}>{title}</DialogHeading>
    </View>
  );
}

function Actions({ children }: { children: ReactNode }) {
  const { BORDER_COLOR } = useTheme().colors.MODAL.PRIMARY;
  return <View style={[styles.actions, { borderColor: BORDER_COLOR }]}>{children}</View>;
}

function useTexts() {
  const { getTranslation } = useTranslation();
  return (name: string) => getTranslation(`global:privacyAgreement.${name}`);
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 56,
    paddingVertical: 12,
    borderBottomWidth: 1,
  },
  back: { position: 'absolute', left: 12 },
  title: { fontSize: 18, lineHeight: 26 },
  texts: { padding: 20, gap: 12 },
  paragraph: { fontSize: 15, lineHeight: 24 },
  introduction: { textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
  actions: { flexDirection: 'row', gap: 12, padding: 16, borderTopWidth: 1 },
  button: { flex: 1 },
});
