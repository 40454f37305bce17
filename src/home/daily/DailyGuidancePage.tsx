/*
 * Draws one day as a scrolling column that follows the status of `state`: a spinner, a message or
 * the guidance itself. The directions below come from `meta`, not from the answer, so they stay
 * while it loads and when it fails. `Guidance` lays out a successful answer and puts fallback
 * texts where it is empty, and `MessageBox` serves both the failure and the notice about the birth
 * date.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useLiveText } from '@/ui/util/LiveText';
import type { DailyDetailData } from './dailyDetailData';
import type { DailyDateMeta } from './dateMeta';
import { DailyActionSection } from './sections/DailyActionSection';
import { DailyDimensionsSection } from './sections/DailyDimensionsSection';
import { DailyDirectionsSection } from './sections/DailyDirectionsSection';
import { DailyElementColorSection } from './sections/DailyElementColorSection';
import { DailyWisdomCard } from './sections/DailyWisdomCard';
import type { DailyPageState } from './useDailyDays';

interface DailyGuidancePageProps {
  /**
   * The screen also passes `failed` when the profile, not the day, could not be loaded.
   */
  state: DailyPageState;
  meta: DailyDateMeta;
  /**
   * Undefined as long as no profile is known; the directions need none.
   */
  profile: Profile | undefined;
}

/** One day. Where the gods of luck are is known without an answer. */
export function DailyGuidancePage({ state, meta, profile }: DailyGuidancePageProps) {
  const { getTranslation: t } = useTranslation();
  // The status is compared anew for each part, as the directions go with several of them.
  // `state.data` can be read only behind the test for `success`.
  return (
    <NoScrollBarScrollView style={styles.page} contentContainerStyle={styles.sections}>
      {state.status === 'loading' && (
        <ActivityIndicator
          aria-label={t('global:loading')}
          size="large"
          color={ACCENT}
          style={styles.spinner}
        />
      )}
      {state.status === 'failed' && <MessageBox text={t('home:dailyGuidance.loadFailed')} />}
      {state.status === 'unavailable' && (
        <MessageBox
          title={t('home:dailyGuidance.futureBirthTitle')}
          text={t('home:dailyGuidance.futureBirthMessage')}
        />
      )}
      {state.status === 'success' && <Guidance data={state.data} meta={meta} profile={profile} />}
      {state.status !== 'unavailable' && <DailyDirectionsSection directions={meta.directions} />}
    </NoScrollBarScrollView>
  );
}

/**
 * Takes the answer in place of the state, so the guidance can't be drawn without one.
 */
type GuidanceProps = Omit<DailyGuidancePageProps, 'state'> & { data: DailyDetailData };

function Guidance({ data, meta, profile }: GuidanceProps) {
  const { getTranslation: t } = useTranslation();
  const { wisdom, wisdomDescription, actionSupport } = data;
  // `||` and not `??`: an empty nickname gets the fallback name too. The same holds for the wisdom
  // and its description below.
  const name = profile?.nickname || t('home:dailyGuidance.profileFallback');
  // Without `actionSupport` the last two sections are left out together, while the wisdom and the
  // dimensions remain.
  return (
    <>
      <DailyWisdomCard
        title={t('home:dailyGuidance.personalGuidance', { name })}
        motto={wisdom || t('home:dailyGuideEntry.fallbackWisdom')}
        description={wisdomDescription || t('home:dailyGuidance.fallbackDescription')}
        meta={meta}
        profile={profile}
      />
      <DailyDimensionsSection data={data} />
      {actionSupport && (
        <>
          <DailyActionSection actionSupport={actionSupport} />
          <DailyElementColorSection actionSupport={actionSupport} />
        </>
      )}
    </>
  );
}

function MessageBox({ title, text }: { title?: string; text: string }) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // With a title it explains a day, perhaps one beside the open page, and is no news.
  const region = useLiveText(title === undefined ? text : undefined);
  // The hook above runs with and without a title, as hooks must; `undefined` as its argument is
  // what keeps a notice with a title from being announced.
  return (
    <View
      {...region}
      style={[styles.message, { backgroundColor: BACKGROUND.CARD, borderColor: BORDER.CHART }]}
    >
      {title !== undefined && <Text style={[styles.messageTitle, { color: TEXT.PRIMARY }]}>{title}</Text>}
      <Text style={[styles.messageText, { color: TEXT.SECONDARY }]}>{text}</Text>
    </View>
  );
}

/**
 * Declared below its use, which works because it is read only when a page is drawn, after the
 * whole module has run.
 */
const ACCENT = '#6B440D';

/**
 * While a day loads, the spinner takes 240 points, so the directions don't begin right below a
 * small wheel.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  sections: { gap: SPACE.M, paddingHorizontal: SPACE.L, paddingTop: SPACE.S, paddingBottom: SPACE.XXL },
  spinner: { height: 240 },
  message: {
    minHeight: 180,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.S,
    padding: SPACE.XL,
    borderRadius: RADIUS.BOX,
    borderWidth: 1,
  },
  messageTitle: { fontFamily: SERIF_BOLD, fontSize: 18, lineHeight: 26, textAlign: 'center' },
  messageText: { maxWidth: 360, fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
