/*
 * Joins the state of the composer and lays it out. The typed text stays in a shared holder that is
 * read through a subscription, while the hooks supply the skills, the menu, the instruction form,
 * the voice input and the measured heights. From these come a few flags (prelude, reference,
 * accessory, sending off), then the height budget, then the tree. Layout handlers in the tree
 * report heights back to the hook, whose prelude height enters the next budget. Editing an old
 * message is a mode of the same tree: it puts a header and reference in place of the prelude and
 * accessory.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { COLUMN_WIDTH, SHADOW } from '@/ui/theme/Measures';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AttachMenu } from './AttachMenu';
import { ComposerField } from './ComposerField';
import type { AgentChatBottomProps } from './composerProps';
import { InstructionSheet } from './form/InstructionSheet';
import { useInstructionForm } from './form/useInstructionForm';
import { heightBudget } from './heightBudget';
import { InputRow } from './InputRow';
import { ComposerAccessory } from './panels/ComposerAccessory';
import { ComposerPrelude } from './panels/ComposerPrelude';
import { MessageEditHeader, MessageEditReferenceCard } from './panels/MessageEditHeader';
import { isSendDisabled } from './sending';
import { useShortcutSkill } from './skills/useShortcutSkill';
import { useSkillLists } from './skills/useSkillLists';
import { useAttachMenu } from './useAttachMenu';
import { useComposerActions } from './useComposerActions';
import { useComposerHeights } from './useComposerHeights';
import { useComposerVoice } from './voice/useComposerVoice';

/**
 * The foot of the chat: the text field with what goes along with the next message, the skills of the agent, and the
 * tasks that wait. It sends nothing by itself: it decides what may be sent, and hands it to the screen.
 */
export function AgentChatBottom(props: AgentChatBottomProps) {
  const {
    inputValueRef: text,
    textInputRef,
    isInputDisabled,
    isEditingMessage,
    editingMessageSubmitting,
  } = props;
  const { selectedProfilesForChat: profiles, instructionQueueItems: queued, agentChatUserId: intent } = props;
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  // The form comes before the actions because they are given its `open`. The sheet at the end of
  // the tree gets the same form object, so an action can open it without this component passing
  // anything on.
  const form = useInstructionForm(props);
  const actions = useComposerActions(props, form.open);
  const { isDisabled, chip, locale } = actions;
  const { lists, isLoaded } = useSkillLists(intent);
  // `isDisabled` comes from the actions, not from the props, so the menu follows the same rule as
  // the skills and the attach button.
  const menu = useAttachMenu({ ...props, isDisabled });
  const [isFocused, setIsFocused] = useState(false);
  // The one way by which focus changes, used by the field and the voice input alike. Gaining focus
  // also closes the attach menu; losing it leaves the menu alone. The screen hears of both.
  const changeFocus = (next: boolean) => {
    setIsFocused(next);
    if (next) menu.close();
    props.setFocused(next);
  };
  useShortcutSkill({ ...props, lists, isDisabled, pressSkill: actions.pressSkill });
  useComposerVoice({ ...props, closeMenu: menu.close, changeFocus });

  // Waits one frame after editing begins before it asks for focus. If editing ends or the composer
  // goes before that frame, the cleanup cancels the request, so the field doesn't take focus for
  // an edit that is over.
  useEffect(() => {
    if (!isEditingMessage) return;
    const frame = requestAnimationFrame(() => textInputRef.current?.focus());
    return () => cancelAnimationFrame(frame);
  }, [isEditingMessage, textInputRef]);

  // Trimmed once for two uses: the test whether an edit changed anything, and the reference card.
  // With 'a' as the original, a field holding ' a ' counts as unchanged and can't be sent. The
  // subscription below yields a boolean, so typing 'b' and then 'bc' into an empty field causes
  // one redraw here, at the first letter.
  const originalText = props.editingMessageOriginalText.trim();
  // The composer is drawn anew when this changes, not with every letter.
  const isSendOff = useSyncExternalStore(text.subscribe, () =>
    isSendDisabled({
      text: text.current,
      isInputDisabled,
      isEditing: isEditingMessage,
      originalText,
      isSubmittingEdit: editingMessageSubmitting,
      profileCount: profiles.length,
    }),
  );

  // Falsy in three cases: the chat was opened from another source, there is no match, or its id is
  // blank after trimming. The next line treats them all alike.
  const matchId = intent.source === 'relationship_match' ? intent.relationshipMatch?.assetId.trim() : '';
  // The match is held back while the input is disabled or a message is edited. It isn't removed:
  // it shows again once neither holds.
  const match = matchId && !isInputDisabled && !isEditingMessage ? intent.relationshipMatch : undefined;
  // One of the three is enough: a profile, a chip or a match. An edit never shows them, as it
  // changes only the text of a message.
  const hasPrelude = !isEditingMessage && Boolean(profiles.length || chip || match);
  // A message whose original is blank gets no card, and the budget must know that too, or it would
  // set room aside for nothing.
  const hasReference = isEditingMessage && originalText !== '';
  // Waits for the skill lists even when tasks are queued already. After that, one queued task and
  // no quick skills make 0 + 1 > 0, so the strip shows; with neither it is left out.
  const hasAccessory = isLoaded && !isEditingMessage && lists.quickRail.length + queued.length > 0;
  // `measure` makes the layout handlers for 'accessory', 'base' and 'prelude' used below. The
  // prelude's height is known only after it has been laid out, so the budget is worked out again
  // when it arrives.
  const { preludeHeight, measure } = useComposerHeights(hasAccessory, props.onLayoutMetricsChange);
  // Shares the height among the parts of the box. For a limit of 400 and a prelude of 80, the
  // field may grow to 220. Without a usable limit `whole` is undefined and the composer has no
  // maximum of its own, though the box keeps one.
  const room = heightBudget({
    maxHeight: props.maxHeight,
    isEditing: isEditingMessage,
    hasReference,
    hasPrelude,
    preludeHeight,
  });

  // The button and the field share `isSendOff`: the button is disabled by it, and the field gets
  // no `onSend`, so the Enter key can't get past the rule. The props are spread before the named
  // ones, which therefore win where names meet, as with `onSend` or `skills`.
  return (
    <View style={[styles.composer, { maxHeight: room.whole }]}>
      {hasAccessory && (
        <ComposerAccessory
          skills={lists.quickRail}
          currentLocale={locale}
          iconColor={colors.TEXT.QUINARY}
          disabled={isDisabled}
          onQuickSkillPress={actions.pressQuickItem}
          queued={queued}
          onRemoveQueuedInstructionTask={props.onRemoveQueuedInstructionTask}
          onLayout={measure('accessory')}
        />
      )}
      <View
        onLayout={measure('base')}
        style={[
          styles.base,
          isEditingMessage && styles.raised,
          isEditingMessage && {
            backgroundColor: colors.BACKGROUND.PRIMARY,
            borderTopColor: colors.BORDER.PRIMARY,
          },
        ]}
      >
        <View style={isEditingMessage ? styles.editingArea : styles.area}>
          {isEditingMessage && <MessageEditHeader {...props} />}
          {hasReference && <MessageEditReferenceCard text={originalText} maxHeight={room.reference} />}
          <View
            style={[
              styles.box,
              {
                maxHeight: room.box,
                backgroundColor: colors.BACKGROUND.CARD_LIGHT,
                borderColor: isFocused ? colors.BORDER.SELECT_CARD : colors.BORDER.PRIMARY,
              },
            ]}
          >
            {hasPrelude && (
              <ComposerPrelude
                profiles={profiles}
                onRemoveProfile={(id) =>
                  props.setSelectedProfilesForChat((all) => all.filter((profile) => profile.id !== id))
                }
                chip={chip}
                onCloseSkill={actions.closeChip}
                currentLocale={locale}
                match={
                  match &&
                  props.renderMatchAttachment?.({
                    ...match,
                    onRemove:
                      props.onRemoveRelationshipMatch &&
                      (() => props.onRemoveRelationshipMatch?.(match.assetId.trim())),
                  })
                }
                maxHeight={room.prelude}
                onLayout={measure('prelude')}
              />
            )}
            <InputRow
              {...props}
              isMenuOpen={menu.isOpen}
              isAttachDisabled={isDisabled}
              isSendDisabled={isSendOff}
              onAttach={menu.toggle}
              onSend={actions.send}
            >
              <ComposerField
                holder={text}
                fieldRef={textInputRef}
                placeholder={actions.placeholder}
                accessibilityLabel={
                  isEditingMessage ? getTranslation('agent:tool.editMessageInput') : actions.placeholder
                }
                isEditing={isEditingMessage}
                isEditable={!isInputDisabled && !editingMessageSubmitting}
                minHeight={room.fieldAtLeast}
                maxHeight={room.field}
                onFocusChange={changeFocus}
                onSend={isSendOff ? undefined : actions.send}
              />
            </InputRow>
          </View>
          <ShrinkingText
            // It shrinks anew where it has another width.
            key={String(isEditingMessage)}
            minimumFontScale={0.7}
            style={[styles.disclaimer, { color: colors.TEXT.MEDIUM_GREY }]}
          >
            {getTranslation('agent:agentchat.aiDisclaimer')}
          </ShrinkingText>
        </View>
      </View>
      <AttachMenu {...props} menu={menu} skills={lists.attachMenu} actions={actions} />
      <InstructionSheet {...form} />
    </View>
  );
}

/**
 * The composer is aligned to its end and clips, so whatever doesn't fit is cut off at the top.
 * `base` doesn't shrink, which keeps the field in view. `raised` is applied after `base`, and its
 * zero paddings replace the 4 above and below.
 */
const styles = StyleSheet.create({
  // Where there is too little room, the field is the last to go.
  composer: { width: '100%', justifyContent: 'flex-end', overflow: 'hidden' },
  base: { flexShrink: 0, minHeight: 52, paddingTop: 4, paddingBottom: 4 },
  raised: {
    paddingTop: 0,
    paddingBottom: 0,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    borderTopWidth: StyleSheet.hairlineWidth,
    boxShadow: SHADOW.RAISED,
  },
  area: { width: '94%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  editingArea: { width: '90%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  box: { paddingVertical: 4, paddingHorizontal: 6, borderWidth: 1, borderRadius: 24, overflow: 'hidden' },
  disclaimer: { marginTop: 6, fontSize: 11, lineHeight: 16, textAlign: 'center' },
});
