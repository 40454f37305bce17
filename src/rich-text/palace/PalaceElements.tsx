/*
 * Connects the custom elements to their grids: each renderer reads its element's data attribute,
 * adds the theme colours and draws nothing when the data can't be read.
 */
import { useContentWidth, type CustomRendererProps, type TBlock } from '@native-html/render';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { MiniPalaceGrid, readPalacePosition } from './MiniPalaceGrid';
import { decodeNinePalace } from './NinePalaceData';
import { NinePalaceGrid } from './NinePalaceGrid';

type PalaceElementProps = CustomRendererProps<TBlock>;

export function NinePalaceElementRenderer({ tnode }: PalaceElementProps) {
  const containerWidth = useContentWidth();
  const { colors } = useTheme();
  const { data = '' } = tnode.attributes;
  const chart = decodeNinePalace(data);
  // Stands below the hooks, because React needs them to run in the same order on every render.
  if (!chart) return null;
  return (
    <PartBoundary resetKey={data}>
      <NinePalaceGrid
        {...chart}
        containerWidth={containerWidth}
        colors={colors}
        baseTextColor={String(tnode.styles.nativeTextFlow.color ?? colors.TEXT.PRIMARY)}
      />
    </PartBoundary>
  );
}

export function MiniPalaceElementRenderer({ tnode }: PalaceElementProps) {
  const { colors } = useTheme();
  const pos = readPalacePosition(tnode.attributes.data ?? '');
  // Row 0 and column 0 still draw, since pos is an object and not a number.
  return pos && <MiniPalaceGrid pos={pos} colors={colors} />;
}
