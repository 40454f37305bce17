/*
 * Shows the favourable and harmful elements of a chart, lets the user look at the grounds under
 * three tabs, and offers an editor and a chat about them. The elements come from the profile on
 * each render, so a saved choice shows up through a new record and not through state of this card.
 * Saving runs in a fixed order: send the overrides, check the answer, check the session, announce
 * the changed profile, then wait for the refresh. The card's own state is just the chosen tab and
 * whether the editor is open.
 */
import SquarePen from 'lucide-react-native/icons/square-pen';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { PAGE_NAME, TRACKING_EVENTS } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { useTranslation } from '@/i18n/useTranslation';
import { updateProfile } from '@/profiles/api/updateProfile';
import { knownProfile } from '@/profiles/knownProfiles';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { tellOfProfile } from '@/profiles/profileChanges';
import Button from '@/ui/controls/ClassicButton';
import NativePressable from '@/ui/controls/NativePressable';
import { PRIMARY } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AiButton } from './AiButton';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { shownElements, toOverrides, type ElementSelection } from './favourableElements';
import { useOpenWuxingChat } from './useOpenWuxingChat';
import { XiJiShenGroup } from './XiJiShenGroup';
import { XiYongBasis, type Basis } from './XiYongBasis';
import { XiYongShenEditor } from './XiYongShenEditor';

/**
 * Adds to the common card props the one thing saving needs: a way to have the profile fetched
 * again.
 */
interface AiXiYongShenProps extends ChartCardProps {
  /** Settles once the card has got the record anew. */
  onRefreshProfile: () => Promise<void>;
}

/**
 * `as const` keeps each `basis` and `event` a literal type, so a tab can go straight into
 * `setBasis` and `trackEvent`. `basis` is the value compared and stored, `label` the tail of its
 * translation key.
 */
const TABS = [
  { basis: '日主强弱', label: 'dayMaster', event: TRACKING_EVENTS.BOARD_CLICK_XI_YONG_TAB_1 },
  { basis: '格局', label: 'geJu', event: TRACKING_EVENTS.BOARD_CLICK_XI_YONG_TAB_2 },
  { basis: '调候', label: 'tiaoHou', event: TRACKING_EVENTS.BOARD_CLICK_XI_YONG_TAB_3 },
] as const;

/** Which elements favour the chart and which harm it, on what grounds, and what the user thinks of it. */
export default function AiXiYongShen({ data, onChangeTipProps, onRefreshProfile }: AiXiYongShenProps) {
  const { getTranslation } = useTranslation();
  // Shortens the keys of this card: `text('myPoint')` looks up `dashboard:xiYongShen.myPoint`.
  const text = (key: string) => getTranslation(`dashboard:xiYongShen.${key}`);
  const { ICON, TEXT } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  const { openWuxingChat, isOpening } = useOpenWuxingChat();
  // Survives a change of profile as long as the card stays mounted; unlike the editor, the tabs
  // are not keyed by chart.
  const [basis, setBasis] = useState<Basis>('日主强弱');
  const [isEditorOpen, setIsEditorOpen] = useState(false);
  // Worked out from `data` on each render, with no copy in state. `isMyPoint` decides whether the
  // heading speaks of the user's view or of the AI's.
  const { isMyPoint, favourable, harmful } = shownElements(data);

  // The editor receives this as `onSave`. A refused update, a failed session check or a failed
  // refresh rejects the promise, so the editor can tell failure from success.
  const handleUpdateXiYongShen = async (selection: ElementSelection) => {
    // Without an id there is no profile to update: nothing is sent and the promise resolves.
    if (!data?.id) return;
    // Has to be read before the first `await`. Read afterwards, it would already be the version of
    // a new session, and the check below would compare it with itself.
    const authVersion = currentAuthVersion();
    // Converted once and used twice, so that what is sent and what is announced locally are the
    // same object.
    const overrides = toOverrides(selection);
    const { code } = await updateProfile({ profileId: data.id, data: { overrides } });
    // The call can come back normally and still carry a refusal; any code other than 1 is turned
    // into an error here, before local data is touched.
    if (code !== 1) throw new Error(`The choice of elements was refused (${code})`);
    // Stands between the answer and the local change, so that an answer belonging to an earlier
    // session is not written into the present one. In the record announced next, `overrides` is
    // spread last and so replaces the older choice.
    assertCurrentAuthSession(authVersion);
    // Meanwhile birth data may have been saved, too.
    tellOfProfile(data.id, { ...(knownProfile(data.id) ?? data), overrides });
    // Awaited, so `onSave` settles after the refresh and not as soon as the server has agreed.
    await onRefreshProfile();
  };
  // Reports one event to both analytics services. The second call is not awaited, so the button's
  // action doesn't wait for it. The type admits just the two events of this card's buttons; the
  // tabs use `trackEvent` alone.
  const track = (event: 'BOARD_CLICK_XI_YONG_SHEN_OPEN_EDIT' | 'BOARD_CLICK_XI_YONG_SHEN_FIND') => {
    trackEvent(event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
    void firebaseAnalytics.trackCoreEvent(event);
  };

  return (
    <AnalysisCard
      title="dashboard:type.xiYongShen"
      wiki={[WikiContentType.OTHERITEMS, '喜用神']}
      guide="dashboard:xiYongShen.guideDes"
      guideSections={['aiRecommend', 'xiJi', 'analysisReference']}
      onChangeTipProps={onChangeTipProps}
      titleAccessory={
        <NativePressable
          accessibilityLabel={text('myPointBtn')}
          hitSlop={9}
          onPress={() => {
            // Tracked on opening, whether or not anything is saved later.
            track('BOARD_CLICK_XI_YONG_SHEN_OPEN_EDIT');
            setIsEditorOpen(true);
          }}
          style={styles.edit}
        >
          <SquarePen size={20} color={ICON.BANNER} />
        </NativePressable>
      }
    >
      <View style={styles.body}>
        <View style={styles.heading}>
          <Text style={[styles.bold, { color: TEXT.PRIMARY }]}>
            {text(isMyPoint ? 'myPoint' : 'AIJudgement')}
          </Text>
          <AiButton
            visible
            label={text('findXiYongShen')}
            disabled={!data?.id}
            busy={isOpening}
            onPress={() => {
              track('BOARD_CLICK_XI_YONG_SHEN_FIND');
              // The button is disabled without an id, but the type still allows `data` to be
              // undefined, hence the check. `void` marks the promise as deliberately not awaited;
              // progress shows through `isOpening`.
              if (data) void openWuxingChat(data);
            }}
            style={styles.find}
          />
        </View>
        <View style={styles.summary}>
          <XiJiShenGroup type="喜" elements={favourable} />
          <XiJiShenGroup type="忌" elements={harmful} />
        </View>
        <View>
          <Text style={[styles.bold, { color: TEXT.PRIMARY }]}>{text('analysisReference')}</Text>
          <Text style={[styles.small, { color: TEXT.GRAY }]}>{text('analysisReferenceTips')}</Text>
        </View>
        <View accessibilityRole="tablist" style={styles.tabs}>
          {TABS.map(({ basis: tab, label, event }) => (
            <TagButton
              key={tab}
              text={text(label)}
              selected={tab === basis}
              onPress={() => {
                // A tap on the tab already selected is tracked as well, though setting the same
                // basis changes nothing.
                trackEvent(event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
                setBasis(tab);
              }}
            />
          ))}
        </View>
        <XiYongBasis basis={basis} profile={data} />
      </View>
      <XiYongShenEditor
        // Another chart: what was chosen for the last one says nothing of it.
        key={`${data?.id} ${data?.basicInfo?.八字}`}
        details={data}
        openModal={isEditorOpen}
        onOpenModalChange={setIsEditorOpen}
        onSave={handleUpdateXiYongShen}
      />
    </AnalysisCard>
  );
}

/**
 * When not selected, the second style is `false`, which React Native ignores. When selected, it
 * comes later in the array and overrides the border and background of `tab`.
 */
const TagButton = ({ text, onPress, selected }: { text: string; onPress: () => void; selected: boolean }) => (
  <Button
    title={text}
    onPress={onPress}
    isSelectedTab={selected}
    style={[styles.tab, selected && styles.selectedTab]}
    textStyle={styles.tabText}
  />
);

/**
 * `flex: 1` with `minWidth: 0` gives the three tabs equal widths even when one label is longer.
 * `find` sets its width to `auto` so the button can share the row with the heading.
 */
const styles = StyleSheet.create({
  body: { gap: 12 },
  edit: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center' },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  find: { width: 'auto' },
  bold: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  small: { fontSize: 12, lineHeight: 18 },
  summary: { flexDirection: 'row', gap: 12 },
  tabs: { flexDirection: 'row', gap: 8 },
  tab: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: 2,
    borderWidth: 1,
    borderColor: '#e7e7e7',
    backgroundColor: '#ffffff',
  },
  selectedTab: { borderColor: PRIMARY, backgroundColor: '#fefce8' },
  tabText: { fontSize: 12, color: '#000000' },
});
