/*
 * Draws the form of a skill in a drawer from below: a heading, one field for each component and a
 * footer that hands the form in. What is shown comes from the form's store, and what the user does
 * goes back through the form's methods. Closing takes two steps: dismiss only turns isOpen off, so
 * the skill and its values can still be drawn while the drawer moves away, and finishClosing
 * empties the form once it has gone. The profile picker and the viewers hang inside the same
 * drawer and follow the same store.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mapSupportedLangsToLocale } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import SwitchProfileModal from '@/profiles/list/SwitchProfileModal';
import type { Profile } from '@/profiles/types';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { DialogName } from '@/ui/overlay/DialogName';
import CustomDrawer from '@/ui/overlay/Drawer';
import { useAppSheetActionStyles } from '@/ui/overlay/modalAppearance';
import { OncePressable } from '@/ui/overlay/OncePressable';
import ToastManager from '@/ui/overlay/ToastManager';
import { AI_ICONS } from '@/ui/theme/Images';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { Skill } from '../../../engine/types';
import { skillText } from '../sending';
import { InstructionField } from './InstructionField';
import type { InstructionForm } from './InstructionForm';
import { componentKey, profileIn, slotKeysOf } from './slots';
import { SlotUploads } from './SlotUploads';
import { SlotViewers } from './SlotViewers';
import type { InstructionFormOfComposer } from './useInstructionForm';

type InstructionSheetProps = Omit<InstructionFormOfComposer, 'open'>;

/** The form of a skill, from below. */
export function InstructionSheet({ form, defaultProfile, generate }: InstructionSheetProps) {
  const { getTranslation: t } = useTranslation();
  const isOpen = useStore(form.store, (state) => state.isOpen);
  const isGenerating = useStore(form.store, (state) => state.isGenerating);
  // The selector answers with a plain boolean, so progress in one slot redraws the sheet only if
  // the answer changes. With { a: false, b: true } it is true; once b is false as well, the button
  // is free again.
  const isUploading = useStore(form.store, ({ uploading }) => Object.values(uploading).includes(true));
  const skill = useStore(form.store, (state) => state.skill);
  // Serves as the key of the body below. The counter grows whenever the form is filled anew, so
  // the fields are mounted afresh and keep no local state, even if the same skill is opened twice.
  const formNumber = useStore(form.store, (state) => state.instructionFormCounter);
  // May be made on each render because it holds nothing but these surroundings; an upload under
  // way goes on with the instance it began with.
  const uploads = new SlotUploads({
    form,
    tell: (text, values) => ToastManager.show(t(`agent:agentchat.${text}`, values)),
  });

  // During generation neither the mask nor a gesture closes the drawer, and dismiss refuses as
  // well. The body depends on skill and not on isOpen, otherwise the drawer would be empty while
  // it slides away.
  return (
    <CustomDrawer
      visible={isOpen}
      position="bottom"
      maxHeight="80%"
      cornerRadius={20}
      keyboardAvoidBehavior="resize"
      maskClosable={!isGenerating}
      gestureClosable={!isGenerating}
      onDismiss={() => form.dismiss()}
      onCloseComplete={() => form.finishClosing()}
      footer={
        // A file that is still on its way would be left out.
        <GenerateButton isGenerating={isGenerating} disabled={isUploading} onPress={generate} />
      }
    >
      {skill && (
        <View key={formNumber} style={[styles.form, Boolean(skill.image?.trim()) && styles.withPicture]}>
          <SkillHeading skill={skill} />
          {(skill.components ?? []).map((component, index, all) => (
            <InstructionField
              key={componentKey(component, index)}
              name={componentKey(component, index)}
              isAlone={all.length === 1}
              {...{ component, form, defaultProfile, uploads }}
            />
          ))}
        </View>
      )}
      <ProfilesForForm form={form} />
      <SlotViewers form={form} />
    </CustomDrawer>
  );
}

function SkillHeading({ skill }: { skill: Skill }) {
  const { language } = useTranslation();
  const locale = mapSupportedLangsToLocale[language];
  // A blank address counts as no picture. The sheet applies the same trim when it decides on the
  // minimum height, so the two must change together.
  const picture = skill.image?.trim();
  // If title and label are both empty, the visible heading is left out.
  const title = skillText(skill.title, locale) || skillText(skill.label, locale);
  // The text may hold a backslash and an n as two characters; each such pair becomes a real line
  // break.
  const description = skillText(skill.description, locale).replaceAll('\\n', '\n');
  return (
    <>
      <AppImage source={AI_ICONS.SKILL} contentFit="contain" style={styles.badge} />
      {picture ? (
        <AppImage
          source={picture}
          cacheKey={buildAppImageCacheKey(
            'public',
            'instruction-image',
            skill.id,
            getStableImageCacheKeyPart(picture),
          )}
          contentFit="contain"
          style={styles.picture}
        />
      ) : null}
      <DialogName>{title}</DialogName>
      {title !== '' && (
        <Typography
          accessibilityRole="header"
          variant="h3"
          color="QUATERNARY"
          style={[styles.centred, !picture && styles.besideBadge]}
        >
          {title}
        </Typography>
      )}
      {description !== '' && (
        <Typography variant="b2" color="SECONDARY" style={styles.centred}>
          {description}
        </Typography>
      )}
    </>
  );
}

interface GenerateButtonProps {
  isGenerating: boolean;
  /**
   * Set while a file is uploading. It blocks the press without the spinner, which belongs to
   * isGenerating.
   */
  disabled: boolean;
  onPress: () => void;
}

function GenerateButton({ isGenerating, disabled, onPress }: GenerateButtonProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const sheet = useAppSheetActionStyles();
  return (
    <View style={styles.footer}>
      <OncePressable
        accessibilityState={{ busy: isGenerating }}
        disabled={isGenerating || disabled}
        onPress={onPress}
        style={sheet.primary}
      >
        {isGenerating && <ActivityIndicator size="small" color={sheet.primaryText.color} />}
        <Text style={sheet.primaryText}>{t('agent:agentchat.generateNow')}</Text>
      </OncePressable>
      <Text style={[styles.disclaimer, { color: colors.TEXT.MEDIUM_GREY }]}>
        {t('agent:agentchat.aiDisclaimer')}
      </Text>
    </View>
  );
}

/** Inside the sheet: a phone lets only the uppermost window open another one. */
function ProfilesForForm({ form }: { form: InstructionForm }) {
  // The target opens the picker and limits the choice to the number of slots. Confirming fills the
  // slots and clears the target, so an onClose that comes after it finds no target and changes
  // nothing.
  const target = useStore(form.store, (state) => state.profileTarget);
  return (
    <SwitchProfileModal
      visible={target !== null}
      multiSelect
      setAsDefaultOnSelect={false}
      maxSelect={target?.count}
      defaultSelectedProfiles={target ? profilesIn(form, slotKeysOf(target.component, target.count)) : []}
      onProfilesSelected={(profiles) => form.finishPicking(profiles)}
      onClose={() => form.finishPicking()}
    />
  );
}

/** Those who were chosen already, each once. */
function profilesIn(form: InstructionForm, slots: readonly string[]): Profile[] {
  // Slots without a profile fall out here. The default person that ProfileSlots may show in an
  // empty first slot is not stored there and so is not preselected.
  const chosen = slots.flatMap((slot) => profileIn(form.getSlotValue(slot)) ?? []);
  // Ids are compared as text, so 7 and '7' are one person. Slots holding A, B, A give A, B; a
  // profile without an id is skipped.
  const byId = new Map(chosen.flatMap((profile) => (profile.id ? [[String(profile.id), profile]] : [])));
  // The list knows its rows by their ids alone.
  return [...byId.values()] as Profile[];
}

/**
 * besideBadge pads both sides by 60 so that the title stays centred and clear of the 48 wide badge
 * in the right corner. With a picture the title lies lower and needs no such room.
 */
const styles = StyleSheet.create({
  form: { gap: 18, paddingTop: SPACE.XL, paddingBottom: SPACE.L },
  withPicture: { minHeight: 396 },
  badge: { position: 'absolute', top: SPACE.S, right: 0, width: 48, height: 48 },
  picture: { width: 150, height: 150, borderRadius: 8, alignSelf: 'center' },
  centred: { textAlign: 'center' },
  besideBadge: { paddingHorizontal: 60 },
  footer: { gap: SPACE.S },
  disclaimer: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
