import { MARKDOWNHTML } from '@/ui/theme/Colors';
import type { ElementStyle } from '../html/utilityClasses';

/** What the classes of a report look like: terms of a chart, and the parts of a list of palaces. */
export const classStyles: Record<string, ElementStyle> = {
  ...MARKDOWNHTML,
  'palace-row': {
    flexDirection: 'row',
    alignItems: 'flex-start',
    alignSelf: 'stretch',
    width: '100%',
    maxWidth: '100%',
    minWidth: 0,
    marginBottom: 20,
  },
  'palace-row-first': { marginTop: 10 },
  'palace-content': { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0 },
  'palace-meta-row': {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    maxWidth: '100%',
    minWidth: 0,
  },
};
