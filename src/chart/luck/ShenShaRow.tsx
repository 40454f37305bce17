/*
 * Draws the row of spirits of the natal table, which can be folded to its title. Whether it is
 * open is held by the parent: the chevron button only asks for the opposite. While closed the row
 * passes no cells at all, so NatalRow draws just the title cell, and natalCells isn't even called.
 * The title and each spirit open a term tip.
 */
import ChevronsDown from 'lucide-react-native/icons/chevrons-down';
import ChevronsUp from 'lucide-react-native/icons/chevrons-up';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import NativePressable from '@/ui/controls/NativePressable';
import { useHeldPlace } from '@/ui/paging/HoldingScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import { withoutFirstBreak } from '../cards/termTexts';
import { useTermTip } from '../termTip';
import { natalCells, type RowSource } from './natalCells';
import { NatalRow, TermText, type NatalRowProps } from './NatalRow';

const SOURCE: RowSource<'神煞', string> = {
  section: '神煞',
  // Unlike the rows with one term in each cell, a column may have several spirits or none, so a
  // missing list becomes an empty one.
  ofBirth: (spirits, key) => spirits[key] ?? [],
  ofLuck: ({ shenSha }) => shenSha,
};

interface ShenShaRowProps extends NatalRowProps {
  /**
   * Owned by the parent; the row keeps no copy of its own.
   */
  openShenSha: boolean;
  setOpenShenSha: (open: boolean) => void;
}

/** The spirits of each column. There are many: the row can be closed. */
export function ShenShaRow({
  details,
  luck,
  onChangeTipProps,
  openShenSha,
  setOpenShenSha,
}: ShenShaRowProps) {
  const { getTranslation } = useTranslation();
  const { TABLE } = useTheme().colors;
  const showTermTip = useTermTip(onChangeTipProps);
  const Chevrons = openShenSha ? ChevronsUp : ChevronsDown;
  // It stands in the middle of the row, however high that is.
  const { part: toggle, hold: holdToggle } = useHeldPlace();
  return (
    <NatalRow
      title="dashboard:type.shensha"
      onPressTitle={() =>
        showTermTip(getTranslation('dashboard:type.shensha2'), WikiContentType.SHENSHA, '神煞介绍')
      }
      titleAccessory={
        <NativePressable
          ref={toggle}
          accessibilityLabel={getTranslation(
            `dashboard:contentManage.${openShenSha ? 'collapse' : 'expand'}`,
          )}
          accessibilityState={{ expanded: openShenSha }}
          hitSlop={10}
          onPress={() => {
            // Comes before the flag is flipped, while the row still has its old height. The next
            // render adds or removes the cells, which moves the middle of the row and the button
            // with it.
            holdToggle();
            setOpenShenSha(!openShenSha);
          }}
        >
          <Chevrons size={14} color={TABLE.TEXT.PRIMARY} />
        </NativePressable>
      }
      align="flex-start"
      isShaded
      cells={openShenSha ? natalCells(SOURCE, details, luck) : []}
      renderItem={(spirit) => {
        // The translated text is both the label and part of the tip, while the untranslated term
        // goes along to the tip as well.
        const text = withoutFirstBreak(getTranslation(`global:bazi.shensha.${spirit}`));
        return <TermText onPress={() => showTermTip(text, WikiContentType.SHENSHA, spirit)}>{text}</TermText>;
      }}
    />
  );
}
