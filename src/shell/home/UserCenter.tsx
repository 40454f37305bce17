import { useRouter } from 'expo-router';
import Settings from 'lucide-react-native/icons/settings';
import { StyleSheet, Text, View } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { ME_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { maskAccount } from '@/ui/util/accountPrivacy';

interface UserCenterProps {
  /** Closes the drawer. */
  onNavigate: () => void;
}

/** Who is signed in, and the way to the account. */
export function UserCenter({ onNavigate }: UserCenterProps) {
  const { isAuthenticated, userInfo } = useAuth();
  const { getTranslation: t } = useTranslation();
  const { TEXT } = useTheme().colors;
  const router = useRouter();
  if (!isAuthenticated || !userInfo) return null;

  const { id, avatar, email, phone, updatedAt } = userInfo;
  const version = updatedAt || getStableImageCacheKeyPart(avatar);
  return (
    <View style={styles.row}>
      <AppImage
        source={avatar || ME_ICONS.USER_AVATAR_DEFAULT}
        cacheKey={buildAppImageCacheKey('user', id, 'avatar', version)}
        placeholder={ME_ICONS.USER_AVATAR_DEFAULT}
        contentFit="cover"
        accessible={false}
        style={styles.avatar}
      />
      <Text numberOfLines={1} style={[styles.account, { color: TEXT.PRIMARY }]}>
        {maskAccount(email || phone) || '--'}
      </Text>
      <NativePressable
        accessibilityLabel={t('home:goToMe')}
        hitSlop={8}
        onPress={() => {
          onNavigate();
          router.push('/me');
        }}
        style={styles.settings}
      >
        <Settings size={20} color={TEXT.SECONDARY} />
      </NativePressable>
    </View>
  );
}

const AVATAR = 44;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2 },
  account: { flex: 1, fontSize: 15, lineHeight: 22 },
  settings: { padding: 4 },
});
