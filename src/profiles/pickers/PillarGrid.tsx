import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import { useLatest } from '@/ui/util/useLatest';
import Typography from '@/ui/theme/Typography';
import { CharacterSlot, UnknownCharacter } from './CharacterSlot';
import {
  charactersFor,
  chooseCharacter,
  PILLARS,
  slotAfter,
  toggleHour,
  type PillarChoice,
  type PillarSlot,
} from './pillarChoice';

interface PillarGridProps {
  choice: PillarChoice;
  onChange: (choice: PillarChoice) => void;
}

const COLUMN_TITLES = ['yearCol', 'monthCol', 'dayCol', 'hourCol'];
/** Time to see what was chosen before the next popover opens. */
const GO_ON_MS = 500;

/** Where the characters of a chart are entered, one after the other. */
export function PillarGrid({ choice, onChange }: PillarGridProps) {
  const { getTranslation } = useTranslation();
  const [openSlot, setOpenSlot] = useState<PillarSlot | null>(null);

  const latest = useLatest(choice);
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());
  useEffect(() => {
    const running = timers.current;
    return () => running.forEach(clearTimeout);
  }, []);
  const goOnFrom = (slot: PillarSlot) => {
    const timer = setTimeout(() => {
      timers.current.delete(timer);
      // Who has opened another popover meanwhile goes on from there.
      setOpenSlot((open) => open ?? slotAfter(slot, latest.current) ?? null);
    }, GO_ON_MS);
    timers.current.add(timer);
  };

  return (
    <View style={styles.grid}>
      <View style={styles.columns}>
        {PILLARS.map(([pillar, ...slots], column) => {
          const title = getTranslation(`home:baziSelect.${COLUMN_TITLES[column]}`);
          return (
            <View key={pillar} style={styles.column}>
              <Typography variant="b2" color="SECONDARY">
                {title}
              </Typography>
              {slots.map((slot) =>
                choice.isHourUnknown && pillar === 'timeGanZhi' ? (
                  <UnknownCharacter key={slot} />
                ) : (
                  <CharacterSlot
                    key={slot}
                    title={title}
                    character={choice.characters[slot]}
                    isChosen={choice.marks[slot]}
                    options={charactersFor(slot)}
                    isOpen={openSlot === slot}
                    onOpen={() => setOpenSlot(slot)}
                    onClose={() => setOpenSlot(null)}
                    onChoose={(character) => {
                      setOpenSlot(null);
                      onChange(chooseCharacter(choice, slot, character));
                      goOnFrom(slot);
                    }}
                  />
                ),
              )}
            </View>
          );
        })}
      </View>
      <CheckBox
        isChecked={choice.isHourUnknown}
        onChange={() => onChange(toggleHour(choice))}
        shape="circle"
        size={18}
        label={
          <Typography variant="b2" color="SECONDARY">
            {getTranslation('onboarding:unknownTime')}
          </Typography>
        }
        style={styles.unknownTime}
      />
      <Typography variant="b3" color="TERTIARY">
        {getTranslation('home:baziSelect.scope')}
      </Typography>
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flex: 1, alignItems: 'center', justifyContent: 'space-evenly', paddingHorizontal: 16 },
  columns: { flexDirection: 'row', alignSelf: 'stretch', justifyContent: 'space-evenly' },
  column: { alignItems: 'center', gap: 10 },
  unknownTime: { width: 'auto', paddingVertical: 4 },
});
