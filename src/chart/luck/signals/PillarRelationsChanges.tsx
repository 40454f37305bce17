/*
 * Builds a card on how the selected periods relate to the birth pillars, split into highlights and
 * impacts. The context and the selection go through relationLevels once, and both lists are
 * derived from that single result, so the two sections speak of the same periods. A section is
 * left out when its list is empty, and the whole card when both are. Pressing an impact tag stores
 * its group in the state of RelationImpacts, and that state feeds the one modal below the tags.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import BaziCard from '../../cards/BaziCard';
import { HighlightRelationCard } from './HighlightRelationCard';
import { PillarRelationImpactModal } from './PillarRelationImpactModal';
import {
  relationHighlights,
  relationImpacts,
  relationLevels,
  tagColours,
  type RelationImpactGroup,
} from './relationNotes';
import type { SignalPanelProps } from './SignalLevels';
import { useTermTexts } from './useTermTexts';

/** How the chosen periods meet the pillars of the birth, and each other. */
export function PillarRelationsChanges({
  context,
  details,
  ...selection
}: SignalPanelProps & { details?: Profile }) {
  const { getTranslation } = useTranslation();
  const text = (key: string) => getTranslation(`dashboard:pillarRelationsChanges.${key}`);
  // The rest object selection holds the props other than context and details. It goes whole to
  // relationLevels here and to each HighlightRelationCard, so a new field of the selection reaches
  // both without a change in this component.
  const levels = relationLevels(context, selection);
  const highlights = relationHighlights(levels);
  const impacts = relationImpacts(levels);
  // Without this check an empty pair of lists would leave a card with a title and no body. It has
  // to stay below the useTranslation call, since hooks must run in the same order on every render.
  if (highlights.length + impacts.length === 0) return null;

  return (
    <BaziCard title={text('title')}>
      <View style={styles.sections}>
        {highlights.length > 0 && (
          <PillarRelationsSection title={text('highlightTitle')}>
            {highlights.map((highlight, index) => (
              <HighlightRelationCard
                key={index}
                highlight={highlight}
                details={details}
                context={context}
                {...selection}
              />
            ))}
          </PillarRelationsSection>
        )}
        {impacts.length > 0 && (
          <PillarRelationsSection title={text('impactTitle')} accent>
            <RelationImpacts impacts={impacts} />
          </PillarRelationsSection>
        )}
      </View>
    </BaziCard>
  );
}

/** The events of each level; a tap tells more. */
function RelationImpacts({ impacts }: { impacts: ReturnType<typeof relationImpacts> }) {
  const { getTranslation } = useTranslation();
  const { BORDER, TEXT } = useTheme().colors;
  // Undefined stands for no chosen group, and closing the modal returns to it. The state sits
  // above the tags because one modal serves the groups of all levels.
  const [selected, setSelected] = useState<RelationImpactGroup>();
  return (
    <View style={[styles.impacts, { borderColor: BORDER.CHART }]}>
      {impacts.map(({ key, groups }) => (
        <View key={key} style={styles.level}>
          <Text selectable style={[styles.levelTitle, { color: TEXT.QUATERNARY }]}>
            {getTranslation(`dashboard:pillarRelationsChanges.sections.${key}`)}
          </Text>
          <View style={styles.tags}>
            {groups.map((group) => (
              <RelationImpactTag key={group.event} group={group} onPress={setSelected} />
            ))}
          </View>
        </View>
      ))}
      <PillarRelationImpactModal group={selected} onClose={() => setSelected(undefined)} />
    </View>
  );
}

/**
 * With accent false the inner style is false, which React Native ignores, so the title then has no
 * bar and no extra left padding.
 */
function PillarRelationsSection({
  title,
  accent = false,
  children,
}: {
  title: string;
  accent?: boolean;
  children: ReactNode;
}) {
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.section}>
      <View style={accent && styles.accent}>
        <Text selectable style={[styles.title, { color: TEXT.QUATERNARY }]}>
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
}

/**
 * The tag passes its whole group back, so the parent can hand it to the modal without searching
 * for it by event.
 */
function RelationImpactTag({
  group,
  onPress,
}: {
  group: RelationImpactGroup;
  onPress: (group: RelationImpactGroup) => void;
}) {
  const { textOr } = useTermTexts();
  const name = textOr('dashboard:pillarRelationsChanges.events.', group.event);
  // The colours are looked up by the raw event and not by the translated name, so they stay the
  // same in every language.
  const { border, fill, text } = tagColours(group.event);
  return (
    <NativePressable
      accessibilityLabel={name}
      hitSlop={6}
      onPress={() => onPress(group)}
      style={[styles.tag, { borderColor: border, backgroundColor: fill }]}
    >
      <Text style={[styles.tagText, { color: text }]}>{name}</Text>
    </NativePressable>
  );
}

/**
 * At the default text size a tag is 28 high: line height 18, padding of 4 above and below, and a
 * border of 1 on both sides. Its radius of 14 is half of that, which gives round ends; a change to
 * one of these numbers needs the other to follow.
 */
const styles = StyleSheet.create({
  sections: { gap: 20 },
  section: { gap: 10 },
  accent: { borderLeftWidth: 3, borderLeftColor: '#f59e0b', paddingLeft: 8 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  impacts: { borderWidth: 1, borderRadius: 8, padding: 12, gap: 14 },
  level: { gap: 8 },
  levelTitle: { fontSize: 13, lineHeight: 18 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tag: { borderRadius: 14, borderWidth: 1, paddingHorizontal: 10, paddingVertical: 4 },
  tagText: { fontSize: 12, lineHeight: 18 },
});
