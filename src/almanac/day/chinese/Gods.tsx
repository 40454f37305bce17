/*
 * Lists the day's spirits in two cells, good beside bad, and below them the two Peng Zu sentences,
 * for the stem and for the branch.
 */
import { StyleSheet, View } from 'react-native';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import { Cells, Headed, Rows } from '../parts/Table';
import { godNames, unbroken } from '../../termNames';

interface GodsProps {
  model: AlmanacDayModel;
  texts: AlmanacText;
  isCompact: boolean;
}

/** The good and the bad spirits of the day, and what Peng Zu advises against. */
export function Gods({ model: { gods, dayMeta }, texts, isCompact }: GodsProps) {
  const { text, optionalTerm } = texts;
  // A sentence without a term gets the empty text, so that the template has no hole.
  const taboo = (sentence: string) => optionalTerm('pengZu', sentence) ?? text('ui.empty');
  // The ideographic space parts the names, and `unbroken` keeps a line from ending inside one. An
  // empty list joins to an empty string and so falls through to `ui.unavailable`.
  const names = (luck: '吉' | '凶') =>
    godNames(gods, luck, texts).map(unbroken).join('\u3000') || text('ui.unavailable');
  return (
    <Rows>
      <View style={!isCompact && styles.high}>
        <Cells isDashed isCentred>
          <Headed title={text('sections.auspiciousGods')}>{names('吉')}</Headed>
          <Headed title={text('sections.inauspiciousGods')}>{names('凶')}</Headed>
        </Cells>
      </View>
      <Headed title={text('sections.pengZu')}>
        {text('templates.pengZu', {
          heavenStem: taboo(dayMeta.pengZu.heavenStem),
          earthBranch: taboo(dayMeta.pengZu.earthBranch),
        })}
      </Headed>
    </Rows>
  );
}

/**
 * Applied only when the window isn't compact; otherwise the cells are as high as their names need.
 */
const styles = StyleSheet.create({ high: { minHeight: 118 } });
