import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppImage, AppImageBackground, buildAppImageCacheKey } from '@/ui/media/AppImage';
import BrandLogo from '@/ui/media/BrandLogo';
import { Portrait } from '@/ui/media/Portrait';
import { AI_ICONS, BACKGROUNDS, ZODIAC_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

const fits = ['cover', 'contain', 'stretch', 'center'] as const;

export default function MediaSection() {
  const { colors } = useTheme();
  const [isReady, setIsReady] = useState(false);
  const frame = [styles.frame, { backgroundColor: colors.BACKGROUND.QUINARY }];
  return (
    <>
      <Specimen title={`BrandLogo${isReady ? ', ready' : ''}`}>
        <View style={styles.center}>
          <BrandLogo onReady={() => setIsReady(true)} />
        </View>
      </Specimen>
      <Specimen title={`AppImage by resizeMode: ${fits.join(', ')}`}>
        <View style={styles.row}>
          {fits.map((resizeMode) => (
            <AppImage
              key={resizeMode}
              source={AI_ICONS.HISTORY_EMPTY}
              resizeMode={resizeMode}
              style={frame}
            />
          ))}
        </View>
      </Specimen>
      <Specimen title="A remote picture that never arrives, over its placeholder">
        <AppImage
          source="https://pictures.invalid/avatar.png?signature=1"
          cacheKey={buildAppImageCacheKey('public', 'agent-avatar', 'gallery')}
          placeholder={ZODIAC_ICONS.HU}
          contentFit="contain"
          style={frame}
        />
      </Specimen>
      <Specimen title="Portrait">
        <View style={styles.row}>
          {[36, 48, 72].map((size) => (
            <Portrait key={size} picture={undefined} name="Quilmar" size={size} />
          ))}
        </View>
      </Specimen>
      <Specimen title="AppImageBackground">
        <AppImageBackground source={BACKGROUNDS.INVITE_BANNER_BG} style={styles.banner}>
          <Typography variant="h4" color="QUATERNARY">
            岚衡
          </Typography>
        </AppImageBackground>
      </Specimen>
    </>
  );
}

const styles = StyleSheet.create({
  center: { alignItems: 'center', paddingVertical: 24 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  frame: { width: 72, height: 96, borderRadius: 8 },
  banner: { height: 96, borderRadius: 12, overflow: 'hidden', justifyContent: 'center', padding: 16 },
});
