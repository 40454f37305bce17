/*
 * Lets a signed-in user put together a match and start its creation. Relation, people and roles
 * live in one draft, which changes through the functions of `./draft`; on each render `requestOf`
 * derives from it the request, if there is one yet, and the errors. The button hands the request
 * to a `MatchCreation` that lasts as long as the form and is told when the screen gains or loses
 * focus, so that a result appears only in front of somebody who is still here.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import Users from 'lucide-react-native/icons/users';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useSignInFirst } from '@/auth/useSignInFirst';
import type { Lookup } from '@/i18n/textLookup';
import { useTranslation } from '@/i18n/useTranslation';
import SwitchProfileModal from '@/profiles/list/SwitchProfileModal';
import { watchProfiles, withChange } from '@/profiles/profileChanges';
import type { Profile } from '@/profiles/types';
import Button from '@/ui/controls/Button';
import ToastManager from '@/ui/overlay/ToastManager';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import { LiveText } from '@/ui/util/LiveText';
import { MatchingPage } from '../MatchingPage';
import {
  getMaximumProfileCount,
  rolesFor,
  supportsThreeProfiles,
  type RelationMatchFormError,
} from '../matchForm';
import { choosePeople, chooseRole, chooseType, removePerson, requestOf, type MatchDraft } from './draft';
import { MatchCreation } from './MatchCreation';
import { ProfileSlot } from './ProfileSlot';
import { RelationTypeCards } from './RelationTypeCards';

/**
 * The form is mounted only for somebody signed in. A guest therefore has no draft, no watch on the
 * profiles and no creation.
 */
export default function CreateRelationshipMatchScreen() {
  const { getTranslation: t } = useTranslation();
  const isSignedIn = useSignInFirst('/relationship/create');
  return (
    <MatchingPage title={t('relationship_match:create.breadcrumbTitle')}>
      {isSignedIn && <MatchForm />}
    </MatchingPage>
  );
}

/** The relation, the people, and their roles in it. */
function MatchForm() {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  // Roles are looked up by profile id, not by place, so they stay with their person when the
  // places shift. The watch on the profiles below is set up once and has to change the draft
  // through the updater's `held`; the `draft` it could see would be the one of the first render.
  const [draft, setDraft] = useState<MatchDraft<Profile>>({ type: 'lover', people: [], roles: new Map() });
  const [isPicking, setIsPicking] = useState(false);
  const { creation, isCreating } = useMatchCreation();
  const { type, people, roles } = draft;
  // Without a request the button is disabled. The hint above it waits until two people are chosen,
  // so that a fresh form doesn't start with an error. From then on an error with 'role' in its
  // name brings up the hint about roles, whatever else is wrong.
  const { request, errors } = requestOf(draft);
  // There are as many places as the relation allows people, filled from the front. With a maximum
  // of 3 and two people, index 2 has no profile and becomes an empty place, keyed by its index
  // instead of a profile id.
  const maximum = getMaximumProfileCount(type);
  // The dialog leads on to all profiles, where people are edited and deleted, and from there back to here.
  useEffect(
    () =>
      watchProfiles((id, profile) =>
        setDraft((held) => choosePeople(held, withChange(held.people, id, profile))),
      ),
    [],
  );

  return (
    <>
      <NoScrollBarScrollView style={styles.fill} contentContainerStyle={[styles.column, styles.content]}>
        <SectionTitle>{t('relationship_match:create.chooseRelation')}</SectionTitle>
        <RelationTypeCards selected={type} onSelect={(chosen) => setDraft(chooseType(draft, chosen))} />
        <View style={styles.headingRow}>
          <SectionTitle>{t('relationship_match:create.chooseProfiles')}</SectionTitle>
          {supportsThreeProfiles(type) && <Text style={styles.count}>{`${people.length}/${maximum}`}</Text>}
        </View>
        {Array.from({ length: maximum }, (_, index) => {
          const profile = people[index];
          return (
            <ProfileSlot
              key={profile?.id ?? index}
              number={index + 1}
              profile={profile}
              roles={rolesFor(type)}
              role={profile && roles.get(profile.id)}
              onPick={() => setIsPicking(true)}
              onRemove={(id) => setDraft(removePerson(draft, id))}
              onChooseRole={(id, role) => setDraft(chooseRole(draft, id, role))}
            />
          );
        })}
        {people.length > 0 && (
          <Button
            variant="text"
            leftIcon={<Users size={18} color={colors.TEXT.QUATERNARY} />}
            onPress={() => setIsPicking(true)}
          >
            {t('relationship_match:create.replaceProfile')}
          </Button>
        )}
      </NoScrollBarScrollView>
      <View style={[styles.column, styles.footer]}>
        {!request && people.length >= 2 && (
          <LiveText numberOfLines={2} style={[styles.hint, { color: colors.STATUS.ERROR }]}>
            {errors.some((error) => error.includes('role'))
              ? roleHint(t)
              : t('relationship_match:states.selectTwo')}
          </LiveText>
        )}
        <Button
          size="large"
          disabled={!request}
          loading={isCreating}
          onPress={() => (request ? creation.create(request) : ToastManager.show(complaintOf(errors, t)))}
        >
          {t(`relationship_match:${isCreating ? 'states.creating' : 'actions.start'}`)}
        </Button>
      </View>
      <SwitchProfileModal
        visible={isPicking}
        onClose={() => setIsPicking(false)}
        multiSelect
        maxSelect={maximum}
        setAsDefaultOnSelect={false}
        defaultSelectedProfiles={[...people]}
        onProfilesSelected={(chosen) => setDraft(choosePeople(draft, chosen))}
      />
    </>
  );
}

/**
 * Ties one `MatchCreation` to the mounted form and to the focus of its screen.
 */
function useMatchCreation() {
  const router = useRouter();
  // Made in the state's initializer, so every render gets the same instance and its guard against
  // a second creation holds. `replace` puts the result in the form's place, so going back from it
  // doesn't lead to the form.
  const [creation] = useState(
    () => new MatchCreation((id) => router.replace({ pathname: '/relationship/[id]', params: { id } })),
  );
  const { isCreating } = useStore(creation.state);
  // The callback has to stay the same between renders, or the effect would leave and come back
  // each time. Losing focus doesn't stop a creation: an id that arrives meanwhile is kept and
  // shown by the next `comeToFront`.
  useFocusEffect(
    useCallback(() => {
      creation.comeToFront();
      return () => creation.leaveFront();
    }, [creation]),
  );
  return { creation, isCreating };
}

/**
 * What is missing here falls back to the hint about roles in `complaintOf`.
 */
const COMPLAINTS: Partial<Record<RelationMatchFormError, string>> = {
  too_few_profiles: 'selectTwo',
  too_many_profiles: 'tooManyProfiles',
  duplicate_profiles: 'profileAlreadySelected',
};

/** The first thing that is wrong. */
function complaintOf([error]: readonly RelationMatchFormError[], t: Lookup): string {
  // For example, 'too_few_profiles' first in the list gives 'selectTwo' and so the text
  // `states.selectTwo`. Later errors are not mentioned.
  const name = error && COMPLAINTS[error];
  return name ? t(`relationship_match:states.${name}`) : roleHint(t);
}

/**
 * Put together from the label and the mark that the places show as well, so the hint uses the
 * words people see beside the chips.
 */
const roleHint = (t: Lookup): string =>
  `${t('relationship_match:create.roleLabel')} ${t('relationship_match:create.required')}`;

/**
 * List and footer share `column`, so on wide screens both stop at 760 and stay aligned in the
 * middle.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: 760, alignSelf: 'center' },
  content: { gap: SPACE.M, padding: SPACE.L },
  headingRow: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'baseline',
    marginTop: SPACE.M,
  },
  count: { fontSize: 14, lineHeight: 20, color: PAPER_TEXT },
  footer: { gap: SPACE.S, paddingHorizontal: SPACE.L, paddingVertical: SPACE.M },
  hint: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
