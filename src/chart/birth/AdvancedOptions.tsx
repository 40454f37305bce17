import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, type PageName } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import type { BirthDetails } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { Switch } from '@/ui/controls/Switch';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useTermTip, type ShowTip } from '../termTip';
import { BIRTH_SWITCHES, type BirthSwitch } from './birthSwitches';

interface AdvancedOptionsProps {
  openAdvancedOptions: boolean;
  details: BirthDetails;
  onChangeDetails: (details: BirthDetails) => void;
  onChangeTipProps: ShowTip;
  trackingPage?: PageName;
}

/** How a chart is to be read: three switches, each with a tip that explains it. */
export function AdvancedOptions({
  openAdvancedOptions,
  details,
  onChangeDetails,
  onChangeTipProps,
  trackingPage = PAGE_NAME.HOME,
}: AdvancedOptionsProps) {
  const { getTranslation } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { TEXT } = useTheme().colors;
  const showTermTip = useTermTip(onChangeTipProps);
  if (!openAdvancedOptions) return null;

  const change = ({ field, events }: BirthSwitch, isOn: boolean) => {
    onChangeDetails({ ...details, [field]: isOn });
    scheduleAfterInteractions(() => trackEvent(isOn ? events.on : events.off, { page: trackingPage }));
  };
  return (
    <View style={styles.options}>
      {BIRTH_SWITCHES.map((option) => {
        const label = getTranslation(option.label);
        return (
          <View key={option.field} style={styles.option}>
            <View style={styles.switch}>
              <Switch
                accessibilityLabel={label}
                isOn={details[option.field]}
                onChange={(isOn) => change(option, isOn)}
                scale={0.5}
              />
            </View>
            <NativePressable
              hitSlop={10}
              onPress={() =>
                showTermTip(getTranslation(option.tipTitle), WikiContentType.OTHERITEMS, option.term)
              }
              style={styles.label}
            >
              <Text numberOfLines={1} style={[styles.text, { color: TEXT.PRIMARY }]}>
                {label}
              </Text>
              <CircleQuestionMark size={12} color={TEXT.PRIMARY} />
            </NativePressable>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  option: { flexDirection: 'row', alignItems: 'center' },
  // It keeps the room of its full size.
  switch: { marginLeft: -10, marginRight: -6 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  text: { fontSize: 12, lineHeight: 18 },
});
