/*
 * Shows an uploaded picture or document large, in a floating window above the form. Each viewer
 * follows its own preview in the form's store, so showPreview opens it and hidePreview closes it.
 * Both share the Viewer frame, which gives them the same ways to close, and differ in size,
 * colours, animation and content.
 */
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { AppImage } from '@/ui/media/AppImage';
import { WebPage } from '@/ui/media/WebPage';
import AppModal from '@/ui/overlay/AppModal';
import { DialogName } from '@/ui/overlay/DialogName';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { InstructionForm } from './InstructionForm';

/** What was uploaded, seen large. */
export const SlotViewers = ({ form }: { form: InstructionForm }) => (
  <>
    <ImageViewer form={form} />
    <FileViewer form={form} />
  </>
);

function ImageViewer({ form }: { form: InstructionForm }) {
  const { getTranslation } = useTranslation();
  const { isVisible, url } = useStore(form.store, (state) => state.imagePreview);
  const { width, height } = useWindowDimensions();
  const close = () => form.hidePreview('imagePreview');
  // The height follows the window between fixed bounds: a window 1000 high gives 740, cut to 720,
  // and one 400 high gives 296, raised to 320.
  return (
    <Viewer
      visible={isVisible}
      onClose={close}
      animationType="fade"
      backdropColor="rgba(0, 0, 0, 0.75)"
      style={{
        width: 0.92 * width,
        height: Math.min(720, Math.max(320, Math.floor(0.74 * height))),
        backgroundColor: '#161412',
      }}
    >
      <DialogName>{getTranslation('agent:agentchat.fileDetailTitle')}</DialogName>
      <AppImage source={url} contentFit="contain" style={styles.fill} />
      <CloseButton onPress={close} color="#FFFFFF" style={styles.corner} />
    </Viewer>
  );
}

function FileViewer({ form }: { form: InstructionForm }) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const { isVisible, url } = useStore(form.store, (state) => state.filePreview);
  const { width, height } = useWindowDimensions();
  const title = getTranslation('agent:agentchat.fileDetailTitle');
  const close = () => form.hidePreview('filePreview');
  // The page exists only while the viewer is visible, so closing ends it at once, whereas the
  // picture stays through the fade. The key makes another address start with a fresh page. The
  // height works as for pictures: a window 1000 high gives 760, one 400 high gives 360.
  return (
    <Viewer
      visible={isVisible}
      onClose={close}
      animationType="slide"
      backdropColor="rgba(0, 0, 0, 0.6)"
      style={{
        width: 0.94 * width,
        height: Math.min(760, Math.max(360, Math.floor(0.8 * height))),
        backgroundColor: colors.BACKGROUND.PRIMARY,
      }}
    >
      <DialogName>{title}</DialogName>
      <View style={styles.header}>
        <Typography accessibilityRole="header" variant="h6" numberOfLines={1} style={styles.title}>
          {title}
        </Typography>
        <CloseButton onPress={close} color={colors.TEXT.SECONDARY} />
      </View>
      {isVisible && <WebPage key={url} address={url} title={title} />}
    </Viewer>
  );
}

interface ViewerProps {
  visible: boolean;
  onClose: () => void;
  animationType: 'fade' | 'slide';
  backdropColor: string;
  /**
   * Carries the size and background of the window and is laid over the shared card style.
   */
  style: object;
  children: ReactNode;
}

/**
 * The style is taken out of the rest because it belongs to the content and not to the modal
 * itself. The system's request to close and a press on the backdrop both end in onClose, so the
 * owner's store stays the one place that decides on visibility.
 */
const Viewer = ({ visible, onClose, style, ...props }: ViewerProps) => (
  <AppModal
    {...props}
    visible={visible}
    variant="floating"
    onRequestClose={onClose}
    onBackdropPress={onClose}
    contentStyle={[styles.card, style]}
  />
);

/**
 * The colour comes from the caller, as the button lies on a dark picture in one viewer and in a
 * themed header in the other. The optional style comes last and can place the button.
 */
function CloseButton({ onPress, color, style }: { onPress: () => void; color: string; style?: object }) {
  const { getTranslation } = useTranslation();
  return (
    <NativePressable
      accessibilityLabel={getTranslation('global:buttons.cancel')}
      onPress={onPress}
      style={[styles.close, style]}
    >
      <X size={20} color={color} />
    </NativePressable>
  );
}

/**
 * The hidden overflow clips the picture or page to the rounded corners. The corner style takes the
 * button out of the layout, so it floats over the picture, which fills the whole card.
 */
const styles = StyleSheet.create({
  card: { borderRadius: RADIUS.BOX, overflow: 'hidden' },
  fill: { flex: 1 },
  header: { height: 44, flexDirection: 'row', alignItems: 'center', paddingLeft: SPACE.L },
  title: { flex: 1 },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  corner: { position: 'absolute', top: 0, right: 0 },
});
