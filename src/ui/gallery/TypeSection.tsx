import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { SERIF_REGULAR, type TypographyVariant } from '@/ui/theme/Fonts';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import Typography from '@/ui/theme/Typography';
import { WholeWords } from '@/ui/theme/WholeWords';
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
      <Specimen title="What a section is called, plain and with its two marks">
        <SectionTitle>{title}</SectionTitle>
        <SectionTitle mark="marker">{title}</SectionTitle>
        <SectionTitle mark="bar">{title}</SectionTitle>
      </Specimen>
      <Specimen title="In narrow places: one line that shrinks, and lines that tear no word">
        <View style={styles.narrow}>
          <ShrinkingText style={styles.label}>{title}</ShrinkingText>
          <WholeWords style={styles.label}>{getTranslation('global:bazi.nayin.石榴木')}</WholeWords>
        </View>
      </Specimen>
      {families.map((variant) => (
        <Specimen key={variant} title={`${variant}: a family without a size`}>
          <Typography variant={variant}>{title} 0123456789</Typography>
        </Specimen>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  serif: { fontFamily: SERIF_REGULAR, fontSize: 16, lineHeight: 26 },
  narrow: { width: 72, gap: 12 },
  label: { fontSize: 14, lineHeight: 20 },
});
