/*
 * Shows a bottom sheet with one button for each WeChat target, and hands the content to
 * `ShareService` when one is pressed. The buttons depend on a check that runs when the sheet
 * becomes visible, so until the first answer arrives the sheet has none.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import NativePressable from '@/ui/controls/NativePressable';
import SmoothBottomSheet from '@/ui/overlay/SmoothBottomSheet';
import { HOME_ICONS } from '@/ui/theme/Images';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import ShareService, { type ShareContent } from './ShareService';

interface ShareModalProps {
  visible: boolean;
  onClose: () => void;
  content: ShareContent;
}

/** Sends a page to a WeChat chat or puts it on the timeline, on devices that have WeChat. */
export default function ShareModal({ visible, onClose, content }: ShareModalProps) {
  const { colors } = useTheme();
  const [hasWechat, setHasWechat] = useState(false);
  // Asks again at each opening, so that an app installed or removed in the meantime is noticed.
  // Until the new answer comes, the previous one stands.
  useEffect(() => {
    if (visible) void ShareService.isWechatInstalled().then(setHasWechat);
  }, [visible]);

  return (
    <SmoothBottomSheet visible={visible} onRequestClose={onClose} contentStyle={styles.targets}>
      {hasWechat &&
        TARGETS.map(({ label, icon, share }) => (
          <NativePressable
            key={label}
            accessibilityLabel={label}
            style={styles.target}
            onPress={() => {
              // Not awaited: the sheet closes at once while the sending goes on. `shareToWechat`
              // turns what it catches into a result, so a failed send does not reject here.
              void share(content);
              onClose();
            }}
          >
            <View aria-hidden>
              <Image source={icon} style={styles.icon} />
            </View>
            <Typography variant="b3" style={{ color: colors.TEXT.PRIMARY }}>
              {label}
            </Typography>
          </NativePressable>
        ))}
    </SmoothBottomSheet>
  );
}

/**
 * The label is also the React key and what a screen reader says, so each must be unique.
 */
const TARGETS = [
  {
    label: '微信好友',
    icon: HOME_ICONS.WECHAT_SESSION,
    share: (content: ShareContent) => ShareService.shareToWechatSession(content),
  },
  {
    label: '微信朋友圈',
    icon: HOME_ICONS.WECHAT_TIMELINE,
    share: (content: ShareContent) => ShareService.shareToWechatTimeline(content),
  },
];

const styles = StyleSheet.create({
  targets: { flexDirection: 'row', justifyContent: 'space-evenly', padding: SPACE.XL },
  target: { alignItems: 'center', gap: SPACE.S },
  icon: { width: 48, height: 48 },
});
