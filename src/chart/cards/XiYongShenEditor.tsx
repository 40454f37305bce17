/*
 * Lets the user tick favourable and unfavourable elements and hands the result to the parent to be
 * saved. What is shown is the draft if there is one, and otherwise the selection read from the
 * details. Ticking and resetting only write the draft; saving passes the shown selection to onSave
 * and marks the draft as saved if it is still the same one. A saved draft gives way as soon as the
 * stored overrides change, while an unsaved one outlives both such a change and the closing of the
 * dialog.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PAGE_NAME, TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { WU_XING_LIST } from '@/bazi/Bazi';
import { isCancellation } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import Button from '@/ui/controls/ClassicButton';
import NativePressable from '@/ui/controls/NativePressable';
import MessageDialog, { MessageDialogBody } from '@/ui/overlay/MessageDialog';
import ToastManager from '@/ui/overlay/ToastManager';
import { useOpening } from '@/ui/overlay/useOpening';
import { useTheme } from '@/ui/theme/ThemeContext';
import { wuxingColors } from './elementColours';
import {
  advisedSelection,
  startingSelection,
  toggleElement,
  type ElementSelection,
} from './favourableElements';
import { XiJiShen } from './XiJiShen';

interface XiYongShenEditorProps {
  details?: Profile;
  openModal: boolean;
  onOpenModalChange: (open: boolean) => void;
  /** Rejects when the choice could not be kept. */
  onSave?: (selection: ElementSelection) => Promise<void>;
}

/** What the user has chosen here. */
interface Draft {
  selection: ElementSelection;
  /**
   * Set after a successful save only. Ticking and resetting build a new draft without it, so any
   * later edit counts as unsaved again.
   */
  isSaved?: boolean;
}

/** Lets the user overrule the advice. A choice that was not saved is still there when the dialog opens again. */
export function XiYongShenEditor({ details, openModal, onOpenModalChange, onSave }: XiYongShenEditorProps) {
  const { getTranslation } = useTranslation();
  const text = (key: string) => getTranslation(`dashboard:xiYongShen.editor.${key}`);
  const { TEXT } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  const track = (event: TrackingEvent) => trackEvent(event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
  // Undefined until the user touches something, so that an untouched dialog follows the details.
  const [draft, setDraft] = useState<Draft>();
  const selection = draft?.selection ?? startingSelection(details);
  // What was saved here may have been overruled on another page since.
  const stored = JSON.stringify(details?.overrides);
  // Compared as text, so that a new details object with the same overrides does not count as a
  // change.
  const [lastStored, setLastStored] = useState(stored);
  // Setting state while rendering makes React render again at once, before the old choice reaches
  // the screen. The comparison ends the loop, since lastStored equals stored the next time round.
  if (stored !== lastStored) {
    setLastStored(stored);
    if (draft?.isSaved) setDraft(undefined);
  }
  const [isSaving, setIsSaving] = useState(false);
  const watchOpening = useOpening(openModal);
  // Saving is barred only when both lists are empty; a single element in either of them is enough.
  const isEmpty = selection.喜用神.length + selection.忌用神.length === 0;

  const handleReset = () => {
    track(TRACKING_EVENTS.BOARD_CLICK_XI_YONG_SHEN_RESET);
    // Goes into the draft only: the stored choice stays as it is until the user saves.
    setDraft({ selection: advisedSelection(details) });
  };
  const handleCancel = () => {
    track(TRACKING_EVENTS.BOARD_CLICK_XI_YONG_SHEN_CLOSE_EDIT);
    // The draft is left alone, so unsaved ticks are there again at the next opening.
    onOpenModalChange(false);
  };
  const handleSave = async () => {
    // Without a handler the press has no effect: nothing is tracked and the dialog stays open.
    if (!onSave) return;
    track(TRACKING_EVENTS.BOARD_CLICK_XI_YONG_SHEN_SAVE_EDIT);
    setIsSaving(true);
    // Taken before the wait and asked after it, so that a save that ends late closes the dialog
    // only if this opening still lasts.
    const isStillOpen = watchOpening();
    try {
      await onSave(selection);
      // Compares by identity. If the user ticks another tile during the request, the draft holds a
      // different selection and must stay unsaved, or a later change of the details would discard
      // it. With no draft at all, there is nothing to mark and it stays undefined.
      setDraft((current) => (current?.selection === selection ? { selection, isSaved: true } : current));
      if (isStillOpen()) onOpenModalChange(false);
    } catch (error) {
      // The dialog stays, with the choice.
      logFailure('保存喜用神失败:', error);
      // A cancelled request is no news to the user, so it gets no toast; other failures do.
      if (!isCancellation(error)) ToastManager.show(getTranslation('global:error.custom'));
    }
    // Reached after success and failure alike, because the catch block swallows the error.
    // Otherwise the save button would stay disabled.
    setIsSaving(false);
  };
  // Draws the five tiles of one list. The group label tells a screen reader which list a tile
  // belongs to, as both lists use the same element names. A press starts from the current draft
  // and not from the selection of this render, so two quick presses add up instead of the second
  // undoing the first.
  const tiles = (list: keyof ElementSelection) => (
    <View role="group" aria-label={text(list === '喜用神' ? 'xi' : 'ji')} style={styles.tiles}>
      {WU_XING_LIST.map((element) => {
        const isChosen = selection[list].includes(element);
        return (
          <NativePressable
            key={element}
            accessibilityRole="checkbox"
            accessibilityState={{ checked: isChosen }}
            accessibilityLabel={getTranslation(`dashboard:xiYongShen.${element}`)}
            onPress={() =>
              setDraft((current) => ({
                selection: toggleElement(current?.selection ?? startingSelection(details), list, element),
              }))
            }
          >
            <View style={[styles.tile, isChosen && styles.chosen]}>
              <XiJiShen type={list === '喜用神' ? '喜' : '忌'} element={element} disabledClick />
            </View>
          </NativePressable>
        );
      })}
    </View>
  );

  return (
    <MessageDialog
      visible={openModal}
      onVisibleChange={() => onOpenModalChange(false)}
      explainTitle={<Text style={[styles.title, { color: TEXT.PRIMARY }]}>{text('title')}</Text>}
      explain={
        <MessageDialogBody style={styles.body}>
          <Text style={[styles.label, { color: wuxingColors.木 }]}>{text('xi')}</Text>
          {tiles('喜用神')}
          <Text style={[styles.label, { color: TEXT.GRAY }]}>{text('ji')}</Text>
          {tiles('忌用神')}
          <View style={styles.footer}>
            <Button type="text" title={text('reset')} onPress={handleReset} style={styles.reset} />
            <View style={styles.decision}>
              <Button
                type="secondary"
                title={text('cancel')}
                onPress={handleCancel}
                style={styles.cancel}
                textStyle={{ color: TEXT.GRAY }}
              />
              <Button
                title={text('save')}
                onPress={handleSave}
                loading={isSaving}
                disabled={isSaving || isEmpty}
              />
            </View>
          </View>
        </MessageDialogBody>
      }
    />
  );
}

/**
 * The automatic left margin pushes cancel and save to the far side of the footer, away from reset.
 * On a narrow screen the pair wraps onto a line of its own.
 */
const styles = StyleSheet.create({
  title: { width: '100%', fontSize: 16, lineHeight: 24, fontWeight: '600', textAlign: 'left' },
  body: { gap: 12 },
  label: { fontSize: 14, lineHeight: 20 },
  // The dialog scrolls, and would cut the glow off at its sides.
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 4 },
  tile: { padding: 4, borderRadius: 12, borderWidth: 2, borderColor: '#e7e7e7' },
  chosen: {
    borderColor: '#facc15',
    transform: [{ scale: 1.05 }],
    shadowColor: 'rgba(250,204,21,0.5)',
    shadowOpacity: 0.5,
    shadowRadius: 15,
    shadowOffset: { width: 0, height: 0 },
    elevation: 5,
  },
  footer: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  reset: { paddingHorizontal: 0, minWidth: 0 },
  decision: { flexDirection: 'row', gap: 8, marginLeft: 'auto' },
  cancel: { borderWidth: 1, borderColor: '#e7e7e7', backgroundColor: '#ffffff' },
});
