/*
 * Shows a profile's nickname, zodiac picture and birth lines on a card, and leads from there to
 * editing and to copying its prompt. The edit sheet opens by two ways that meet in openEditSheet:
 * the pencil on the card, and a request that comes in through the props and is answered by an
 * effect. Saved data does not stay here: the sheet hands it to setDetails, and the card shows it
 * once the owner passes it back as data. Copying touches the clipboard first and reports success
 * afterwards.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import { clipboard } from '@/platform/clipboard';
import type { Profile } from '@/profiles/types';
import Button from '@/ui/controls/ClassicButton';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import ToastManager from '@/ui/overlay/ToastManager';
import { TABBAR_ACTIVE } from '@/ui/theme/Colors';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import { birthLines } from './birthLines';
import { EditProfileSheet } from './EditProfileSheet';

export interface AiPersonInformationProps {
  data: Profile;
  /**
   * Receives the profile that saveProfile answered with; the card keeps no copy of its own, so the
   * owner has to store it.
   */
  setDetails: (profile: Profile) => void;
  /** The profile whose edit sheet the page's menu asks for. */
  editRequestProfileId?: string | null;
  /** The card is on the screen: the sheet may open. */
  editRequestVisible?: boolean;
  /**
   * Called right after the sheet was told to open, not when editing ends.
   */
  onEditRequestHandled?: () => void;
}

/** Whose chart it is: birth data, with the ways to change them and to take the chart elsewhere. */
export function AiPersonInformation({
  data,
  setDetails,
  editRequestProfileId,
  editRequestVisible = false,
  onEditRequestHandled,
}: AiPersonInformationProps) {
  const { getTranslation, language } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  const page = PAGE_NAME.AI_REPORTS_DASHBOARD;
  /** There is no sheet until it is opened for the first time. */
  const [isEditing, setIsEditing] = useState<boolean>();
  // Undefined when there is no picture for the zodiac; the coloured circle is then drawn empty,
  // and the row keeps its shape.
  const picture = getZodiacIconSource(data.zodiac);

  const openEditSheet = (source: 'profile_card' | 'header_menu') => {
    setIsEditing(true);
    trackEvent(TRACKING_EVENTS.BOARD_CLICK_EDIT, { page, source });
  };
  // An effect event sees the props of the latest render without being a dependency, so a new
  // onEditRequestHandled with every render of the page does not run the effect again.
  const answerRequest = useEffectEvent(() => {
    openEditSheet('header_menu');
    onEditRequestHandled?.();
  });
  // A request made while the card is out of sight waits: with id 'lan' on both sides this turns
  // true only when editRequestVisible does.
  const isRequested = editRequestVisible && editRequestProfileId === data.id;
  // Remembers the last value the effect saw, so that only the step from false to true opens the
  // sheet. React may run an effect again with unchanged dependencies, as Strict Mode does in
  // development; without this the same request would be answered and tracked twice. Once the value
  // falls back to false, the next request counts again.
  const wasRequested = useRef(false);
  useEffect(() => {
    if (isRequested && !wasRequested.current) answerRequest();
    wasRequested.current = isRequested;
  }, [isRequested]);

  const handleCopy = async () => {
    try {
      // An empty or absent prompt takes the same way as a refused clipboard: it is logged, the
      // error toast appears, and what was on the clipboard stays.
      if (!data.promptForOthers) throw new Error('The profile has no prompt');
      // Has to be awaited before the toast and the event, or a refusal would come after success
      // was already announced and counted.
      await clipboard.set(data.promptForOthers);
      ToastManager.show(getTranslation('dashboard:copyPrompt.success'));
      trackEvent(TRACKING_EVENTS.BOARD_CLICK_COPY_PROMPT, { page });
    } catch (error) {
      logFailure('复制提示词失败:', error);
      ToastManager.show(getTranslation('global:error.custom'));
    }
  };

  // Each birth line is its own key, so birthLines has to give lines that differ from one another.
  // After the first opening the sheet stays mounted and is merely told visible or not, which lets
  // it finish a pending save after it was closed.
  return (
    <View style={[styles.card, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.QUATERNARY }]}>
      <AppImage source={AI_ICONS.BG_1} style={styles.ground} />
      <AppImage source={AI_ICONS.LIGHT_MOUNTAIN} style={styles.mountain} />
      <View style={styles.identity}>
        <View style={[styles.zodiac, { backgroundColor: BACKGROUND.SENARY }]}>
          {picture !== undefined && <AppImage source={picture} style={styles.picture} />}
        </View>
        <Text numberOfLines={1} ellipsizeMode="tail" style={[styles.name, { color: TEXT.QUATERNARY }]}>
          {data.nickname}
        </Text>
        <NativePressable
          accessibilityLabel={getTranslation('dashboard:editInfo.title')}
          hitSlop={13}
          onPress={() => openEditSheet('profile_card')}
        >
          <Pencil size={18} color={TEXT.QUATERNARY} />
        </NativePressable>
      </View>
      {birthLines(data, getTranslation, language).map((line) => (
        <Text key={line} style={[styles.line, { color: TEXT.QUATERNARY }]}>
          {line}
        </Text>
      ))}
      <Button
        size="small"
        title={getTranslation('dashboard:copyPrompt.title')}
        textStyle={{ color: TEXT.LIGHT }}
        onPress={handleCopy}
        style={styles.copy}
      />
      {isEditing !== undefined && (
        <EditProfileSheet
          profile={data}
          visible={isEditing}
          onClose={() => setIsEditing(false)}
          setDetails={setDetails}
        />
      )}
    </View>
  );
}

/**
 * The two background pictures are absolute and take no room in the column; overflow cuts them off
 * at the card's round corners. The name's flex takes the free width, which keeps the pencil at the
 * right edge and shortens a long nickname.
 */
const styles = StyleSheet.create({
  card: {
    margin: 16,
    marginBottom: 0,
    padding: 16,
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
    gap: 4,
  },
  ground: { position: 'absolute', left: 0, top: 0, width: 160, height: 120 },
  mountain: { position: 'absolute', right: 0, bottom: 0, width: 180, height: 80 },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 8 },
  zodiac: { width: 48, height: 48, borderRadius: 24, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  name: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: '600' },
  line: { fontSize: 12, lineHeight: 18 },
  copy: { alignSelf: 'flex-start', marginTop: 8, borderRadius: 16, backgroundColor: TABBAR_ACTIVE },
});
