/*
 * Takes an update through its three steps, check, download and restart, with a button for each.
 * useUpdateByHand keeps the status and message of the latest check or download, and the status
 * decides which button works: AVAILABLE opens the download, READY the restart. Alerts offer the
 * same next step, so a check can lead through the download to the restart without the other
 * buttons. Failures end up as text on the page or, for the restart, in an alert.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { isDevelopmentEnv } from '@/core/config/RuntimeConfig';
import { getAppVersionDisplay } from '@/core/config/VersionUtils';
import { buildInfo } from '@/platform/buildInfo';
import NativePressable from '@/ui/controls/NativePressable';
import { Screen } from '@/ui/controls/Screen';
import { showAppModalAlert } from '@/ui/overlay/AppModal';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import {
  checkForUpdates,
  downloadUpdate,
  getUpdateInfo,
  reloadApp,
  UpdateStatus,
  type UpdateCheckResult,
} from '@/updates/UpdateService';

/**
 * For developers: tries the updates over the air by hand. Nothing leads here but the address, and its texts are only in
 * Chinese.
 */
export default function HotUpdateTest() {
  const { colors } = useTheme();
  const [info, setInfo] = useState(getUpdateInfo);
  const { status, message, isBusy, check, download } = useUpdateByHand();
  // useCallback keeps the function the same between renders. A new one each time would run the
  // effect again after every redraw, and its setInfo could cause the next.
  useFocusEffect(
    useCallback(() => {
      setInfo(getUpdateInfo());
      logRunningUpdate();
    }, []),
  );
  const look = LOOKS[status];

  // isBusy blocks all three buttons, but the spinner also needs the matching status: during a
  // download the check button is locked and keeps its label.
  return (
    <Screen hasHeader={false}>
      <View style={styles.title}>
        <Text accessibilityRole="header" style={styles.name}>
          岚衡AI
        </Text>
        <Text>{getAppVersionDisplay('版本号')}</Text>
      </View>
      <Section title="更新信息">
        <Text>当前版本: {info.nativeAppVersion}</Text>
        <Text>运行时版本: {info.runtimeVersion}</Text>
        <Text>平台版本: {info.platformVersion}</Text>
        <Text>更新渠道: {info.channel}</Text>
      </Section>
      <Section title="更新状态">
        <Text role="status" style={[styles.status, { color: look.color ?? colors.TEXT.PRIMARY }]}>
          {look.text}
        </Text>
        {message !== '' && <Text>{message}</Text>}
      </Section>
      <View style={styles.buttons}>
        <ColoredButton
          label="检查更新"
          color={BLUE}
          disabled={isBusy}
          isWaiting={isBusy && status === UpdateStatus.CHECKING}
          onPress={check}
        />
        <ColoredButton
          label="下载更新"
          color={status === UpdateStatus.AVAILABLE ? GREEN : GREY}
          disabled={isBusy || status !== UpdateStatus.AVAILABLE}
          isWaiting={isBusy && status === UpdateStatus.DOWNLOADING}
          onPress={download}
        />
        <ColoredButton
          label="重启应用"
          color={status === UpdateStatus.READY ? ORANGE : GREY}
          disabled={isBusy || status !== UpdateStatus.READY}
          onPress={restart}
        />
      </View>
    </Screen>
  );
}

type Known = Pick<UpdateCheckResult, 'status' | 'message'>;

function useUpdateByHand() {
  // UNAVAILABLE leaves both the download and the restart locked until a step has answered
  // otherwise.
  const [known, setKnown] = useState<Known>({ status: UpdateStatus.UNAVAILABLE, message: '' });
  const [isBusy, setIsBusy] = useState(false);

  // Takes one step from busy to idle. A rejection is turned into an ERROR result, so isBusy is
  // cleared then too and the caller gets a result either way: when a check rejects with
  // Error('timeout'), the page reads '检查更新失败: timeout'.
  const run = async (start: Known, step: () => Promise<UpdateCheckResult>, failure: string) => {
    setIsBusy(true);
    setKnown(start);
    const result = await step().catch((error: unknown) => failed(failure, error));
    setKnown({ status: result.status, message: result.message ?? '' });
    setIsBusy(false);
    return result;
  };

  const download = async () => {
    const start = { status: UpdateStatus.DOWNLOADING, message: '正在下载更新...' };
    const { status } = await run(start, downloadUpdate, '下载更新失败');
    // The status comes from the result, as the known of this closure still belongs to an earlier
    // render. After an ERROR the message is on the page already.
    if (status !== UpdateStatus.READY) return;
    showAppModalAlert('更新已下载', '是否立即重启应用以应用更新？', [
      { text: '稍后', style: 'cancel' },
      { text: '立即重启', onPress: () => void restart() },
    ]);
  };

  const check = async () => {
    logRunningUpdate();
    const start = { status: UpdateStatus.CHECKING, message: '正在检查更新...' };
    const { message, isUpdateAvailable } = await run(start, checkForUpdates, '检查更新失败');
    // A development build is recognized only by this phrase in the message, so the wording that
    // checkForUpdates answers with and the one here must go together. It is asked first, so such a
    // build gets the explanation and not the offer to download.
    if (message?.includes('开发构建不支持')) {
      const text = '开发构建不支持热更新功能。\n\n要测试热更新，请使用预览或生产构建。';
      showAppModalAlert('开发构建提示', text, [{ text: '知道了' }]);
    } else if (isUpdateAvailable) {
      showAppModalAlert('发现新版本', '是否立即下载更新？', [
        { text: '取消', style: 'cancel' },
        { text: '下载', onPress: () => void download() },
      ]);
    }
  };
  return { ...known, isBusy, check, download };
}

/**
 * Doesn't touch the hook's state: if the reload fails, the status stays READY and the button can
 * be pressed again.
 */
async function restart() {
  try {
    await reloadApp();
  } catch (error) {
    showAppModalAlert('重启失败', `重启应用失败: ${messageOf(error)}`, [{ text: '知道了' }]);
  }
}

/**
 * isUpdateAvailable is false so that a failed check offers no download.
 */
const failed = (what: string, error: unknown): UpdateCheckResult => ({
  status: UpdateStatus.ERROR,
  message: `${what}: ${messageOf(error)}`,
  isUpdateAvailable: false,
});

/**
 * Anything can be thrown: Error('x') and the string 'x' both give 'x'.
 */
const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

function logRunningUpdate() {
  if (!isDevelopmentEnv) console.log('当前更新信息:', buildInfo.runningUpdate());
}

function Section({ title, children }: { title: string; children: React.ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.heading}>
        {title}
      </Text>
      <View style={[styles.card, { backgroundColor: colors.BACKGROUND.SECONDARY }]}>{children}</View>
    </View>
  );
}

interface ColoredButtonProps {
  label: string;
  color: string;
  disabled: boolean;
  isWaiting?: boolean;
  /**
   * The promise is dropped on press, so the function must deal with its own failures, as run and
   * restart do.
   */
  onPress: () => Promise<void>;
}

const ColoredButton = ({ label, color, disabled, isWaiting = false, onPress }: ColoredButtonProps) => (
  <NativePressable
    accessibilityLabel={label}
    accessibilityState={{ busy: isWaiting }}
    disabled={disabled}
    disabledOpacity={null}
    onPress={() => void onPress()}
    style={[styles.button, { backgroundColor: color }]}
  >
    {isWaiting ? <ActivityIndicator color="#FFFFFF" /> : <Text style={styles.label}>{label}</Text>}
  </NativePressable>
);

const BLUE = '#2196F3';
const GREEN = '#4CAF50';
const ORANGE = '#FF9800';
const RED = '#F44336';
const GREY = '#BDBDBD';

/**
 * Record makes the compiler ask for an entry when a status is added. An entry without a color is
 * drawn in the theme's primary text color.
 */
const LOOKS: Record<UpdateStatus, { text: string; color?: string }> = {
  [UpdateStatus.CHECKING]: { text: '正在检查更新...', color: BLUE },
  [UpdateStatus.AVAILABLE]: { text: '发现新版本', color: GREEN },
  [UpdateStatus.UNAVAILABLE]: { text: '当前已是最新版本' },
  [UpdateStatus.DOWNLOADING]: { text: '正在下载更新...', color: BLUE },
  [UpdateStatus.READY]: { text: '更新已就绪', color: GREEN },
  [UpdateStatus.ERROR]: { text: '更新出错', color: RED },
};

const styles = StyleSheet.create({
  title: { alignItems: 'center', gap: SPACE.XS, paddingTop: SPACE.XL },
  name: { fontSize: 24, fontWeight: 'bold' },
  section: { gap: SPACE.S },
  heading: { fontSize: 16, fontWeight: '600' },
  card: { gap: SPACE.S, padding: SPACE.L, borderRadius: RADIUS.CONTROL },
  status: { fontSize: 16, fontWeight: 'bold' },
  buttons: { flexDirection: 'row', gap: SPACE.S },
  button: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.CONTROL,
  },
  label: { color: '#FFFFFF', fontWeight: 'bold' },
});
