import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_REGULAR, type TypographyVariant } from '@/ui/theme/Fonts';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

const scale: TypographyVariant[] = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'b1', 'b2', 'b3'];
const families: TypographyVariant[] = ['body', 'heading', 'mono', 'numeric'];

export default function TypeSection() {
  const { getTranslation } = useTranslation();
  const title = getTranslation('global:privacyAgreement.title');
  return (
    <>
      {scale.map((variant) => (
        <Specimen key={variant} title={variant}>
          <Typography variant={variant}>{title}</Typography>
        </Specimen>
      ))}
      <Specimen title="Serif, regular cut">
        <Typography style={styles.serif}>{getTranslation('global:privacyAgreement.content')}</Typography>
        <Typography style={styles.serif}>甲乙丙丁戊己庚辛壬癸</Typography>
      </Specimen>
      {families.map((variant) => (
        <Specimen key={variant} title={`${variant}: a family without a size`}>
          <Typography variant={variant}>{title} 0123456789</Typography>
        </Specimen>
      ))}
    </>
  );
}

const styles = StyleSheet.create({ serif: { fontFamily: SERIF_REGULAR, fontSize: 16, lineHeight: 26 } });
