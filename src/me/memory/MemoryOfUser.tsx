/*
 * Shows the remembered items of one user, with a switch for the memory as a whole and ways to add,
 * edit, delete and clear. A RememberedItems object holds the record and does the requests; the
 * component draws from its state. A press on a button of the list only notes in editing or
 * deleting what is meant, which opens the sheet or the dialog. Confirming there builds a complete
 * new list and hands it to replace. If that fails, the sheet or dialog stays open for another try.
 */
import Brain from 'lucide-react-native/icons/brain';
import Plus from 'lucide-react-native/icons/plus';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { PAGE_NAME, TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { Screen } from '@/ui/controls/Screen';
import { SettingsCard, SettingsSwitch } from '@/ui/controls/SettingsRow';
import { ListState } from '@/ui/loading/ListState';
import DeleteModal from '@/ui/overlay/DeleteModal';
import ToastManager from '@/ui/overlay/ToastManager';
import { DANGER, PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { MemoryEditor } from './MemoryEditor';
import { MemoryRows } from './MemoryRows';
import { RememberedItems } from './RememberedItems';

/** An item by its place in the list, since equal ones may stand side by side. */
type Editing = { index?: number } | null;
/**
 * The place of one item, 'all' for the whole list, or null while the dialog is closed.
 */
type Deleting = { index: number } | 'all' | null;

export function MemoryOfUser() {
  const { getTranslation: t, language } = useTranslation();
  const { trackEvent } = useEventTracking();
  const { colors } = useTheme();
  // The initializer belongs to the first render, so redraws keep the same object and with it the
  // loaded list.
  const [items] = useState(() => new RememberedItems((text) => ToastManager.show(t(text))));
  const { known, running, hasFailed } = useStore(items.state);
  const [editing, setEditing] = useState<Editing>(null);
  const [deleting, setDeleting] = useState<Deleting>(null);
  const track = (event: TrackingEvent, about = {}) =>
    trackEvent(event, { page: PAGE_NAME.ME_SETTINGS_MEMORY, ...about });

  // The call doesn't use the language; it stands among the dependencies so that a switch of
  // language reads the list again. void keeps the promise from being returned as a cleanup.
  useEffect(() => void items.load(), [items, language]);

  // On the first render nothing runs and nothing has failed yet, which counts as loading. The
  // failed state needs known to be null: when a later reload fails, the list from before comes
  // back instead.
  if (!known || running === 'loading') {
    return (
      <Screen title={t('me:memory.title')}>
        <ListState state={hasFailed && !running ? 'failed' : 'loading'} onRetry={() => items.load()} />
      </Screen>
    );
  }

  const { disabled, memory } = known;
  // A request under way locks the list, since the next list is built from the one on screen.
  const canChange = !disabled && !running;
  const canClear = canChange && memory.length > 0;
  const save = async (text: string) => {
    const index = editing?.index;
    track(index === undefined ? TRACKING_EVENTS.ME_MEMORY_ADD : TRACKING_EVENTS.ME_MEMORY_EDIT);
    // Only the place decides: with ['a', 'b', 'b'] and index 2, saving 'c' gives ['a', 'b', 'c']
    // and leaves the equal text at 1 alone.
    const changed =
      index === undefined ? [...memory, text] : memory.map((item, place) => (place === index ? text : item));
    if (await items.replace(changed, 'me:memory.toast.saveSuccess')) setEditing(null);
  };
  const remove = async () => {
    if (!deleting) return;
    const isAll = deleting === 'all';
    track(isAll ? TRACKING_EVENTS.ME_MEMORY_CLEAR : TRACKING_EVENTS.ME_MEMORY_DELETE);
    // Index 0 of ['a', 'a', 'b'] leaves ['a', 'b']; comparing texts would have removed both.
    const left = isAll ? [] : memory.filter((_, index) => index !== deleting.index);
    // Gives 'me:memory.toast.clearSuccess' or 'me:memory.toast.deleteSuccess', which replace
    // announces once the list is stored.
    const success = `me:memory.toast.${isAll ? 'clear' : 'delete'}Success`;
    if (await items.replace(left, success)) setDeleting(null);
  };

  // While editing is null the editor gets isNew as true and an empty text. That doesn't show as it
  // slides away, because it takes both over only on opening.
  return (
    <Screen title={t('me:memory.title')}>
      <SettingsCard>
        <View style={styles.about}>
          <Brain aria-hidden size={24} color={colors.TEXT.QUATERNARY} />
          <View style={styles.fill}>
            <Typography variant="b1" color="PRIMARY">
              {t('me:memory.title')}
            </Typography>
            <Typography variant="b2" color={PAPER_TEXT}>
              {t('me:memory.description')}
            </Typography>
          </View>
        </View>
        <SettingsSwitch
          title={t(`me:memory.status.${disabled ? 'disabled' : 'enabled'}`)}
          name={t('me:memory.title')}
          isOn={!disabled}
          disabled={running === 'switching'}
          onChange={(isOn) => {
            // The switch says on where the record says disabled, so the value is turned round:
            // switching off sends disabled as true.
            track(TRACKING_EVENTS.ME_MEMORY_TOGGLE, { disabled: !isOn });
            void items.setDisabled(!isOn);
          }}
        />
      </SettingsCard>
      <View style={styles.heading}>
        <SectionTitle>{t('me:memory.contentTitle')}</SectionTitle>
        <View style={styles.actions}>
          <Button
            variant="text"
            size="small"
            disabled={!canClear}
            onPress={() => setDeleting('all')}
            style={{ ...styles.clear, opacity: canClear ? 1 : FAINT }}
            textStyle={{ color: DANGER }}
          >
            {t('me:memory.clear')}
          </Button>
          <Button
            variant="secondary"
            size="small"
            disabled={!canChange}
            style={{ opacity: canChange ? 1 : FAINT }}
            leftIcon={<Plus size={16} color={colors.TEXT.QUATERNARY} />}
            onPress={() => setEditing({})}
          >
            {t('me:memory.add')}
          </Button>
        </View>
      </View>
      <MemoryRows
        items={memory}
        canChange={canChange}
        onEdit={(index) => setEditing({ index })}
        onDelete={(index) => setDeleting({ index })}
      />
      <MemoryEditor
        isOpen={editing !== null}
        isNew={editing?.index === undefined}
        text={editing?.index === undefined ? '' : (memory[editing.index] ?? '')}
        isSaving={running === 'saving'}
        onClose={() => setEditing(null)}
        onSave={save}
      />
      <DeleteModal
        visible={deleting !== null}
        title={t(`me:memory.${deleting === 'all' ? 'clear' : 'delete'}ConfirmTitle`)}
        label={t(`me:memory.${deleting === 'all' ? 'clear' : 'delete'}ConfirmMessage`)}
        closeModal={() => setDeleting(null)}
        confirmModal={remove}
        confirmLoading={running === 'saving'}
      />
    </Screen>
  );
}

/** Of what can't be pressed now. */
const FAINT = 0.45;

const styles = StyleSheet.create({
  about: { flexDirection: 'row', alignItems: 'center', gap: SPACE.M, padding: SPACE.L },
  fill: { flex: 1 },
  // Where the title leaves them no room, the actions stand below it.
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.S },
  actions: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S, marginLeft: 'auto' },
  clear: { backgroundColor: 'transparent' },
});
