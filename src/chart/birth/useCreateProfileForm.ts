/*
 * Keeps the state of the form for a new person and runs its two actions: reading a pasted text
 * into the fields, and creating a profile from them. A recognition waits for the keyboard, asks
 * the server and fills in what the user hasn't touched meanwhile, handing dates to the picker. A
 * creation maps the fields to a request, points the dashboard at the new profile and goes there if
 * the form is still in front. Both share one running mark, so neither starts while the other is
 * under way.
 */
import { useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState, type RefObject } from 'react';
import { PAGE_NAME, TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { attempt, logFailure } from '@/core/logs/logFailure';
import { assertCurrentAuthSession, currentAuthVersion } from '@/core/session/authSession';
import { useTranslation } from '@/i18n/useTranslation';
import { keyboard } from '@/platform/keyboard';
import { createProfile } from '@/profiles/api/createProfile';
import { getBirth } from '@/profiles/api/getBirth';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import type { BirthDatePickerHandle } from '@/profiles/pickers/BirthDatePicker';
import type { Gender } from '@/profiles/pickers/GenderSelector';
import { withoutDeleted } from '@/profiles/profileChanges';
import { getPinnedProfileSortFromRule } from '@/profiles/profileList';
import { PROFILE_SEARCH_PAGE_SIZE } from '@/profiles/profileSearch';
import type { BirthDateType } from '@/profiles/types';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';
import ToastManager from '@/ui/overlay/ToastManager';
import { triggerButtonHaptic } from '@/ui/util/haptics';
import { useDraft } from '@/ui/util/useDraft';
import { useLatest } from '@/ui/util/useLatest';
import { getGenderValue, INITIAL_BIRTH_DETAILS, mapCreateProfileRequestParams } from './birthDetails';
import { readExtractedBirth, type RecognisedBirth } from './extractedBirth';
import { welcomeProfile } from './welcomeProfile';

/** The keyboard has to be gone, and the way to the new chart to have begun. */
const KEYBOARD_MS = 100;
const WAY_OUT_MS = 300;

/**
 * Typed by kind of date, so a new kind doesn't compile until it has an event.
 */
const EXPLORE_EVENTS: Readonly<Record<BirthDateType, TrackingEvent>> = {
  solar: TRACKING_EVENTS.CREATE_PROFILE_CLICK_EXPLORE_SOLAR,
  lunar: TRACKING_EVENTS.CREATE_PROFILE_CLICK_EXPLORE_LUNAR,
  sizhu: TRACKING_EVENTS.CREATE_PROFILE_CLICK_EXPLORE_BAZI,
};

/** What is entered of a new person, and the two things that can be done with it. They exclude each other. */
export function useCreateProfileForm(picker: RefObject<BirthDatePickerHandle | null>) {
  const router = useRouter();
  const navigation = useNavigation();
  const { getTranslation } = useTranslation();
  const { trackEvent } = useEventTracking();
  const track = (event: TrackingEvent) => trackEvent(event, { page: PAGE_NAME.HOME });
  const say = (key: string) => ToastManager.show(getTranslation(key));

  const [pasteText, setPasteText] = useDraft('birth');
  const [name, setName] = useState('');
  const [gender, setGender] = useState<Gender>('男');
  const [place, setPlace] = useState('');
  const [dateType, setDateType] = useState<BirthDateType>('solar');
  const [details, setDetails] = useState(INITIAL_BIRTH_DETAILS);
  const [running, setRunning] = useState<'recognition' | 'creation' | null>(null);
  // A second tap comes before the first one has been drawn.
  const isRunning = useRef(false);
  // The ref blocks at once, the state draws the progress; they have to be set and cleared
  // together.
  const begin = (what: 'recognition' | 'creation') => {
    isRunning.current = true;
    setRunning(what);
  };
  const end = () => {
    isRunning.current = false;
    setRunning(null);
  };
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A form that is closed during the wait for the keyboard sends no request.
  useEffect(() => () => clearTimeout(timer.current), []);

  // Kept in a ref so that the focus callback stays the same between renders; otherwise a render
  // could count as another view.
  const trackView = useLatest(() => track(TRACKING_EVENTS.CREATE_PROFILE_VIEW));
  useFocusEffect(
    useCallback(() => {
      trackView.current();
      // The list is loaded on focus just while the store has none.
      if (useProfilesByUserStore.getState().profilesByUser.length === 0) void refreshProfileList();
    }, [trackView]),
  );

  const { solar, lunar, bazi } = details;
  // The three date parts are listed singly because they are compared by reference: whoever changes
  // a part puts a new object in its place.
  const entered = useLatest({ name, gender, place, solar, lunar, bazi });
  const takeDate = ({ dateType: found, time, pillars }: RecognisedBirth) => {
    // The kind is missing when the text held no usable date, and then the chosen one stays.
    if (found) setDateType(found);
    if (time && found === 'lunar') picker.current?.updateLunarTime(time);
    else if (time) picker.current?.updateSolarTime(time);
    if (pillars) {
      picker.current?.updateSizhuTime(pillars);
      // Pillars come round again: the user says which time is meant. Whoever has left the form does so later.
      if (navigation.isFocused()) picker.current?.openCalendarModal();
    }
  };
  const recognise = async (userInput: string) => {
    // Taken as the request starts. If the name was empty then and is "Lan Li" when the answer
    // brings "Lan", the two differ and the typed name stays.
    const before = entered.current;
    // What the user has entered meanwhile stays.
    const isFree = (field: keyof typeof before) => entered.current[field] === before[field];
    try {
      const { code, data } = await getBirth({ userInput });
      // This early return still passes through the finally block, so the form is released.
      if (code !== 1 || !data?.params) return say('global:error.recognitionFailed');
      const found = readExtractedBirth({ type: data.type, params: data.params });
      if (found.nickname && isFree('name')) setName(found.nickname);
      if (found.gender && isFree('gender')) setGender(found.gender);
      if (found.location && isFree('place')) setPlace(found.location);
      // The date counts as one whole: a change to one of its three forms keeps the recognised date
      // out.
      if (isFree('solar') && isFree('lunar') && isFree('bazi')) takeDate(found);
      // Of a date that doesn't exist nobody knows what was meant.
      const lacksDate = (data.type === 'solar' || data.type === 'lunar') && !found.time;
      // Name, gender and place have been taken by now, even where the message speaks of failure
      // because of the date.
      say(lacksDate ? 'global:error.recognitionFailed' : 'global:info.recognitionSuccess');
    } catch (error) {
      logFailure('识别出生信息失败:', error);
      say('global:error.recognitionFailed');
    } finally {
      // Without this a failed recognition would block both actions for good.
      end();
    }
  };
  const handleSmartRecognition = () => {
    if (isRunning.current) return;
    const text = pasteText.trim();
    if (text === '') return say('global:error.emptyInput');
    // Marked before the wait begins, so that no creation can start during it.
    begin('recognition');
    track(TRACKING_EVENTS.CREATE_PROFILE_CLICK_AI_PARSE);
    keyboard.hide();
    timer.current = setTimeout(() => void recognise(text), KEYBOARD_MS);
  };

  // Pillars alone don't make a date: a solar time must have been chosen for them. The other kinds
  // count as entered once they have a text.
  const hasDate =
    dateType === 'sizhu' ? details.bazi.solarTime !== undefined : details[dateType].formatedTime !== '';

  const handleStartExplore = async () => {
    // Creating the request throws on an incomplete date, so nothing starts without one.
    if (!hasDate || isRunning.current) return;
    triggerButtonHaptic();
    begin('creation');
    track(TRACKING_EVENTS.CREATE_PROFILE_CLICK_EXPLORE);
    track(EXPLORE_EVENTS[dateType]);
    try {
      // Spread over the details, these replace the initial nickname, place and gender there; "女"
      // becomes 0.
      const person = { nickname: name, location: place, gender: getGenderValue(gender) };
      const { code, data } = await createProfile(
        mapCreateProfileRequestParams(dateType === 'sizhu' ? 'bazi' : dateType, { ...details, ...person }),
      );
      if (code === 1 && data?.id) {
        // Whoever has left the form meanwhile isn't called back from elsewhere.
        if (navigation.isFocused()) {
          // The dashboard has to know its profile before the way there begins.
          useProfilesDashboard.getState().updateProfileUserId({ id: data.id, nickname: name });
          // Focus is asked for again after the wait, since the user may have left in those 300 ms.
          setTimeout(() => navigation.isFocused() && router.push('/ai/reports/dashboard'), WAY_OUT_MS);
        }
        // The profile exists now, so this and the new list follow even when the form has been
        // left.
        welcomeProfile();
        void refreshProfileList();
      } else {
        say('global:error.custom');
      }
      // Until then a second tap would make a second profile.
      setTimeout(end, WAY_OUT_MS);
    } catch (error) {
      // After a failure the form is free at once, so the user can try again.
      end();
      logFailure('创建档案失败:', error);
      say('global:error.custom');
    }
  };

  return {
    ...{ pasteText, setPasteText, name, setName, gender, setGender, place, setPlace },
    ...{ dateType, setDateType, details, setDetails, hasDate },
    ...{ handleSmartRecognition, handleStartExplore },
    isRecognising: running === 'recognition',
    isCreating: running === 'creation',
  };
}

const refreshProfileList = () =>
  attempt('加载档案列表失败:', async () => {
    // The answer replaces the stored list from its start, so the limit grows with what is already
    // held: with 5 profiles in the store, a page and 5 more are asked for.
    const { sortRule, profilesByUser, updateProfilesByUser } = useProfilesByUserStore.getState();
    const limit = PROFILE_SEARCH_PAGE_SIZE + profilesByUser.length;
    const sort = getPinnedProfileSortFromRule(sortRule);
    // Noted before the request and compared after it, so that a list fetched for one session isn't
    // stored in the next.
    const authVersion = currentAuthVersion();
    const { data } = await searchProfiles({ sort, pagination: { offset: 0, limit } });
    assertCurrentAuthSession(authVersion);
    // A profile deleted while the request ran may still be in the answer and is taken out here.
    updateProfilesByUser(withoutDeleted(data?.results ?? []));
  });
