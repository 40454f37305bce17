import { FlatList, type FlatListProps, type ListRenderItem, type ListRenderItemInfo } from 'react-native';
import type { Ref } from 'react';
import { PartBoundary } from '../util/PartBoundary';

interface NoScrollBarFlatListProps<Item> extends FlatListProps<Item> {
  ref?: Ref<FlatList<Item>>;
}

/** A row that can't be drawn leaves itself out. */
export default function NoScrollBarFlatList<Item>({ renderItem, ...props }: NoScrollBarFlatListProps<Item>) {
  return (
    <FlatList
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      renderItem={
        renderItem &&
        ((row) => (
          <PartBoundary resetKey={row.item}>
            <Row row={row} draw={renderItem} />
          </PartBoundary>
        ))
      }
      {...props}
    />
  );
}

interface RowProps<Item> {
  row: ListRenderItemInfo<Item>;
  draw: ListRenderItem<Item>;
}

const Row = <Item,>({ row, draw }: RowProps<Item>) => draw(row);
