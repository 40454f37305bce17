import { StyleSheet, Text, View } from 'react-native';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { LIGHT_THEME } from '@/ui/theme/Colors';
import { RADIUS, SHADOW } from '@/ui/theme/Measures';

export interface SnapCardData {
  id?: string;
  name?: string;
  /** Image address. */
  avatar?: string;
  updatedAt?: string;
}

interface SnapCardProps {
  card: SnapCardData;
  width: number;
  height: number;
}

/** The carousel's own card: a picture with a name across its foot. */
export default function SnapCard({ card: { id, name, avatar, updatedAt }, width, height }: SnapCardProps) {
  const version = updatedAt || getStableImageCacheKeyPart(avatar);
  return (
    <View style={[styles.card, { width, height }]}>
      <View style={styles.picture}>
        <AppImage
          source={avatar}
          cacheKey={buildAppImageCacheKey('public', 'agent-avatar', id, version)}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
        {name ? (
          <View style={styles.nameStrip}>
            <Text style={styles.name}>{name}</Text>
          </View>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    borderRadius: RADIUS.BOX,
    backgroundColor: LIGHT_THEME.BACKGROUND.PRIMARY,
    boxShadow: SHADOW.RAISED,
  },
  // Clips the picture to the corners; the shadow has to lie outside of what is clipped.
  picture: { flex: 1, justifyContent: 'flex-end', borderRadius: RADIUS.BOX, overflow: 'hidden' },
  nameStrip: { padding: 16, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  name: { fontSize: 20, fontWeight: 'bold', color: '#fff' },
});
