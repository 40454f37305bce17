/*
 * Draws the user's picture beside their phone number and e-mail address, which are masked until
 * the user reveals them. The choice comes from useAccountVisibility under the user's id, and one
 * button switches both contacts together. Without any contact there are two dashes and no button.
 * Avatar draws the picture and gives the image cache a key of its own.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { StyleSheet, View } from 'react-native';
import type { UserInfo } from '@/core/session/useUserStore';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { ME_ICONS } from '@/ui/theme/Images';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { maskAccount } from '@/ui/util/accountPrivacy';
import { useAccountVisibility } from './useAccountVisibility';

/** Who is signed in. Phone number and e-mail address show as a whole only to those who ask for it. */
export function AccountHeader({ userInfo }: { userInfo: UserInfo }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { isRevealed, toggle } = useAccountVisibility(userInfo.id);
  // Drops missing and empty contacts and keeps the phone number first. The texts also serve as
  // React keys, so they have to differ from each other.
  const contacts = [userInfo.phone, userInfo.email].filter((contact) => contact);
  // The icon shows the present state, an open eye for revealed, while the accessibility label
  // names what a press will do.
  const EyeOfState = isRevealed ? Eye : EyeOff;
  return (
    <View style={styles.row}>
      <Avatar userInfo={userInfo} />
      <View style={styles.contacts}>
        {contacts.length === 0 && <Typography variant="h6">--</Typography>}
        {contacts.map((contact) => (
          <Typography
            key={contact}
            accessibilityRole="header"
            variant="b1"
            color="QUATERNARY"
            numberOfLines={1}
            style={styles.contact}
          >
            {isRevealed ? contact : maskAccount(contact)}
          </Typography>
        ))}
      </View>
      {contacts.length > 0 && (
        <NativePressable
          accessibilityLabel={t(isRevealed ? 'me:profile.hideAccount' : 'me:profile.showAccount')}
          onPress={toggle}
          style={styles.eye}
        >
          <EyeOfState size={20} color={colors.TEXT.QUATERNARY} />
        </NativePressable>
      )}
    </View>
  );
}

function Avatar({ userInfo: { id, avatar, updatedAt } }: { userInfo: UserInfo }) {
  // A signature in the address changes with every answer; the picture doesn't.
  const version = updatedAt || getStableImageCacheKeyPart(avatar);
  // Without an avatar there is no cache key either, so the default picture isn't kept under a key
  // that belongs to the user's own.
  return (
    <View style={styles.ring}>
      <AppImage
        source={avatar || ME_ICONS.USER_AVATAR_DEFAULT}
        cacheKey={avatar ? buildAppImageCacheKey('user', id, 'avatar', version) : undefined}
        placeholder={ME_ICONS.USER_AVATAR_DEFAULT}
        contentFit="cover"
        style={styles.avatar}
      />
    </View>
  );
}

/**
 * Half of it, 32, is the corner radius that turns the square into a circle. With the ring's
 * padding of 2 on each side the whole measures 68.
 */
const AVATAR = 64;

/**
 * The eye is drawn at 20 but can be pressed on 44 by 44, which leaves room for a finger.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M, paddingVertical: SPACE.M },
  ring: { padding: 2, borderRadius: RADIUS.PILL, backgroundColor: '#FFFFFF', boxShadow: SHADOW.LOW },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2 },
  contacts: { flex: 1, gap: 2 },
  contact: { fontWeight: '600' },
  eye: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS.PILL },
});
