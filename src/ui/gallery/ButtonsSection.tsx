import Mail from 'lucide-react-native/icons/mail';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import ClassicButton from '@/ui/controls/ClassicButton';
import NativePressable from '@/ui/controls/NativePressable';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

const LONG_TEXT = 'dashboard:chat.header.selectTitle';
const VARIANTS = ['primary', 'secondary', 'text', 'danger'] as const;
const SIZES = ['small', 'medium', 'large'] as const;
const CLASSIC_TYPES = ['primary', 'secondary', 'outline', 'text'] as const;

export default function ButtonsSection() {
  const { getTranslation } = useTranslation();
  const [presses, setPresses] = useState(0);
  const confirm = getTranslation('global:buttons.confirm');
  const count = () => setPresses((before) => before + 1);
  const wait = () => new Promise((resolve) => setTimeout(resolve, 3000));
  const icon = <Mail size={20} color="#6b440d" />;

  return (
    <>
      {VARIANTS.map((variant) => (
        <Specimen key={variant} title={`Button, ${variant}: small, medium, large, disabled, loading`}>
          <View style={styles.row}>
            {SIZES.map((size) => (
              <Button key={size} variant={variant} size={size} onPress={count}>
                {confirm}
              </Button>
            ))}
            <Button variant={variant} disabled>
              {confirm}
            </Button>
            <Button variant={variant} loading>
              {confirm}
            </Button>
          </View>
        </Specimen>
      ))}
      <Specimen title={`Accepted presses: ${presses}. The second button is busy for three seconds.`}>
        <Button onPress={count}>{getTranslation('global:login.btn')}</Button>
        <Button
          variant="secondary"
          onPress={() => {
            count();
            return wait();
          }}
        >
          {getTranslation('global:login.btn')}
        </Button>
      </Specimen>
      <Specimen title="Icons: inline, pinned to the edge, loading">
        <Button leftIcon={icon}>{confirm}</Button>
        <Button leftIcon={icon} leftIconMode="edge" variant="secondary">
          {getTranslation(LONG_TEXT)}
        </Button>
        <Button leftIcon={icon} leftIconMode="edge" loading size="large">
          {getTranslation('global:login.btn')}
        </Button>
      </Specimen>
      <Specimen title="Long texts: cut, wrapped, side by side">
        <Button size="large">{getTranslation(LONG_TEXT)}</Button>
        <Button size="large" allowTextWrap>
          {`${getTranslation(LONG_TEXT)} ${getTranslation('global:developing.subTitle')}`}
        </Button>
        <View style={styles.pair}>
          <Button variant="secondary" style={styles.half}>
            {getTranslation('global:privacyAgreement.noExit')}
          </Button>
          <Button style={styles.half}>{getTranslation(LONG_TEXT)}</Button>
        </View>
      </Specimen>
      {CLASSIC_TYPES.map((type) => (
        <Specimen key={type} title={`ClassicButton, ${type}: small, medium, large, disabled, loading`}>
          <View style={styles.row}>
            {SIZES.map((size) => (
              <ClassicButton key={size} type={type} size={size} title={confirm} onPress={count} />
            ))}
            <ClassicButton type={type} title={confirm} disabled onPress={count} />
            <ClassicButton type={type} title={confirm} loading onPress={count} />
          </View>
        </Specimen>
      ))}
      <Specimen title="NativePressable: a card, and the same disabled">
        <View style={styles.pair}>
          <NativePressable onPress={count} style={[styles.half, styles.card]}>
            <Typography variant="b2">{confirm}</Typography>
          </NativePressable>
          <NativePressable disabled style={[styles.half, styles.card]}>
            <Typography variant="b2">{confirm}</Typography>
          </NativePressable>
        </View>
      </Specimen>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  pair: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
  card: { padding: 16, borderRadius: 12, backgroundColor: '#FFFBF5', borderWidth: 1, borderColor: '#F7D7A9' },
});
