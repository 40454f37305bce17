import { useRouter } from 'expo-router';
import { Text, type StyleProp, type TextStyle } from 'react-native';
import { Trans } from 'react-i18next';
import { useTranslation } from '@/i18n/useTranslation';
import { TextLink } from '@/ui/controls/TextLink';
import { openPolicyDocument, type PolicyDocument } from '@/ui/util/policyDocuments';

interface PolicyTextProps {
  /** Of a text with the spans `terms` and `privacy`. */
  i18nKey: string;
  /** Before the document opens. */
  onOpen?: (document: PolicyDocument) => void;
  style?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
}

/** A text that names the policies, each name a link to its document. */
export function PolicyText({ i18nKey, onOpen, style, linkStyle }: PolicyTextProps) {
  const { language } = useTranslation();
  const router = useRouter();
  const linkTo = (document: PolicyDocument) => (
    <TextLink
      onPress={() => {
        onOpen?.(document);
        openPolicyDocument(document, language, (route) => router.push(route));
      }}
      style={linkStyle}
    >
      {null}
    </TextLink>
  );
  return (
    <Text style={style}>
      <Trans i18nKey={i18nKey} components={{ terms: linkTo('terms'), privacy: linkTo('privacy') }} />
    </Text>
  );
}
