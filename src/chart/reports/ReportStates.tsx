// What stands in the place of a report that isn't there (yet).
import { useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import Button from '@/ui/controls/Button';
import ClassicButton from '@/ui/controls/ClassicButton';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { useLiveText } from '@/ui/util/LiveText';

/** Puts a text in the middle of the page. */
export const centeredReportTextStyle = {
  body: { width: '100%', alignSelf: 'stretch' },
  paragraph: { width: '100%', alignSelf: 'stretch' },
  text: { width: '100%', textAlign: 'center' },
} as const;

interface StateProps {
  /**
   * Comes after the state's own style and so wins over it. ReportPane passes false when the
   * failure should have no ground, which React Native ignores.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * Offers nothing to press: it gives way when ReportFeed's polling brings a version with another
 * status and ReportPane renders again.
 */
export function GeneratingReport({ containerStyle }: StateProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const text = getTranslation('global:info.generating');
  const region = useLiveText(text);
  return (
    <View {...region} style={[styles.state, containerStyle]}>
      <LoadingIndicator isLoading />
      <MarkdownCustom type={TextEnum.Body_small} color={TEXT.QUATERNARY} style={centeredReportTextStyle}>
        {text}
      </MarkdownCustom>
    </View>
  );
}

interface FixFailedReportProps extends StateProps {
  /**
   * Whatever this returns isn't awaited here, so the caller has to catch its own failures, as fix
   * in ReportPane does.
   */
  onPress: () => void;
  /**
   * Held by ReportPane, which sets it before the request and clears it afterwards, even when the
   * request has failed. Meanwhile the button is disabled, and after a failure it can be pressed
   * again.
   */
  isFixing: boolean;
}

export function FixFailedReport({ onPress, isFixing, containerStyle }: FixFailedReportProps) {
  const { getTranslation } = useTranslation();
  const { TEXT, THEME } = useTheme().colors;
  const text = getTranslation('global:info.generatingFailed');
  const region = useLiveText(text);
  return (
    <View {...region} style={[styles.state, containerStyle]}>
      <MarkdownCustom type={TextEnum.Body_small} color={TEXT.TERTIARY} style={centeredReportTextStyle}>
        {text}
      </MarkdownCustom>
      <ClassicButton
        size="small"
        title={getTranslation('global:info.retry')}
        disabled={isFixing}
        loading={isFixing}
        onPress={onPress}
        style={[styles.retry, { backgroundColor: THEME.PRIMARY }]}
      />
    </View>
  );
}

/** Asks for a report that nobody has asked for yet. `onPress` never fails. */
export function GenerateReport({ onPress }: { onPress: () => Promise<unknown> }) {
  const { getTranslation } = useTranslation();
  // Kept here and not in ReportPane, unlike isFixing, because this component awaits the request
  // itself.
  const [isAsking, setIsAsking] = useState(false);
  // The reset stands after the await without a finally: if onPress rejected, the button would stay
  // disabled and loading. ReportFeed.handleGenerateReport keeps to this by turning failures into a
  // message. When nothing was begun, the button is free again for another try.
  const ask = async () => {
    setIsAsking(true);
    await onPress();
    setIsAsking(false);
  };
  return (
    <View style={styles.state}>
      <Typography variant="b2" color="TERTIARY" style={styles.description}>
        {getTranslation('dashboard:generateReport.description')}
      </Typography>
      <Button disabled={isAsking} loading={isAsking} onPress={ask}>
        {getTranslation('dashboard:generateReport.title')}
      </Button>
    </View>
  );
}

/**
 * The minimum height of 320 keeps a short state from collapsing where the parent gives it no
 * height, and flexGrow fills what there is beyond that. The retry button's radius is half its
 * height, 22 of 44, which makes its ends round.
 */
const styles = StyleSheet.create({
  state: {
    flexGrow: 1,
    minHeight: 320,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    gap: 16,
  },
  description: { maxWidth: 320, textAlign: 'center' },
  retry: { height: 44, minWidth: 160, borderRadius: 22 },
});
