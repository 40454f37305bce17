import { Image, type ImageSource } from 'expo-image';
import { useRouter } from 'expo-router';
import ArrowRightLeft from 'lucide-react-native/icons/arrow-right-left';
import { StyleSheet, Text, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { animalText } from '../list/profileTexts';
import type { MainProfile } from '../types';
import { useProfilesDashboard } from '../useProfilesDashboard';

interface ProfileCardProps {
  profile: MainProfile;
  /** The picture of the profile's animal. */
  zodiacSource?: ImageSource | number;
  genderText?: string;
  birthDateTime?: string;
  /** It stands in a group that has a frame of its own. */
  grouped?: boolean;
  onSwitchPress: () => void;
  /** Called just before the chart opens. */
  onNavigate: () => void;
}

/** The user's own profile. It opens the chart, and leads to the other profiles. */
export default function ProfileCard({
  profile,
  zodiacSource,
  genderText,
  birthDateTime,
  grouped = false,
  onSwitchPress,
  onNavigate,
}: ProfileCardProps) {
  const { colors } = useTheme();
  const { getTranslation: t } = useTranslation();
  const router = useRouter();
  const { id, nickname } = profile;
  const facts = [genderText, birthDateTime].filter(Boolean);

  const openChart = () => {
    if (!id) return;
    void firebaseAnalytics.trackCoreEvent('feature_entry_click', {
      feature: 'chart',
      entry_point: 'home_profile_card',
    });
    useProfilesDashboard.getState().updateProfileUserId({ nickname: nickname ?? '', id });
    onNavigate();
    router.push('/ai/reports/dashboard');
  };

  return (
    <View style={[styles.card, !grouped && styles.alone, { backgroundColor: colors.BACKGROUND.CARD }]}>
      <View style={styles.firstRow}>
        <NativePressable onPress={openChart} style={styles.person}>
          {zodiacSource != null && (
            <Image
              source={zodiacSource}
              alt=""
              style={[styles.avatar, { borderColor: colors.BORDER.PRIMARY }]}
            />
          )}
          <Text numberOfLines={2} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
            {nickname ?? ''}
          </Text>
        </NativePressable>
        <NativePressable
          accessibilityLabel={t('agent:agentchat.switchProfile')}
          hitSlop={8}
          onPress={onSwitchPress}
          style={styles.switch}
        >
          <ArrowRightLeft size={18} color={colors.TEXT.QUATERNARY} />
        </NativePressable>
      </View>
      {facts.length > 0 && (
        <NativePressable
          // The picture above shows the animal.
          accessibilityLabel={[...facts, animalText(profile, t)].filter(Boolean).join('. ')}
          onPress={openChart}
          style={styles.facts}
        >
          {facts.map((fact) => (
            <Text key={fact} style={[styles.fact, { color: colors.TEXT.SECONDARY }]}>
              {fact}
            </Text>
          ))}
        </NativePressable>
      )}
    </View>
  );
}

const AVATAR = 44;

const styles = StyleSheet.create({
  card: { padding: 16, gap: 10 },
  alone: { marginBottom: 16, borderRadius: 10 },
  firstRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  person: { flex: 1, minHeight: AVATAR, flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2, borderWidth: 1 },
  name: { flex: 1, minWidth: 0, fontSize: 18, lineHeight: 24, fontWeight: '600' },
  switch: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10, rowGap: 2 },
  fact: { fontSize: 13, lineHeight: 20 },
});
