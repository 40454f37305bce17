import { StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { AppImage, AppImageBackground } from '../media/AppImage';
import { AI_ICONS, BACKGROUNDS } from '../theme/Images';
import Typography from '../theme/Typography';

/** Stands in for a feature that is still being built. */
export default function Developing() {
  const { getTranslation } = useTranslation();
  return (
    <AppImageBackground source={BACKGROUNDS.HOME_BG} contentFit="cover" style={styles.screen}>
      <AppImage source={AI_ICONS.JINGQINGQIDAI} style={styles.art} />
      <Typography color="TITLE" style={styles.title}>
        {getTranslation('global:developing.title')}
      </Typography>
      <Typography style={styles.subtitle}>{getTranslation('global:developing.subTitle')}</Typography>
    </AppImageBackground>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24 },
  art: { width: 138, height: 138 },
  title: { marginTop: 4, fontSize: 16, lineHeight: 22, textAlign: 'center' },
  subtitle: { marginTop: 5, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '#959595' },
});
