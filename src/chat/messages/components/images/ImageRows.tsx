/*
 * Arranges items in rows of two equal columns and leaves their look to `renderItem`. The rows come
 * from `chunkPairs`, which keeps each item's index in the list; these indexes serve as keys, so
 * items need no id.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { chunkPairs } from '@/chat/messages/data/imageRows';
import { MEDIA_GRID_GAP } from '@/media/data/mediaFrame';

type ImageRowsProps<Item> = { items: Item[]; renderItem: (item: Item) => ReactNode };

/** A single last item keeps the width of its column. */
export const ImageRows = <Item,>({ items, renderItem }: ImageRowsProps<Item>) => (
  <View style={styles.rows}>
    {chunkPairs(items).map((row) => (
      <View key={row[0]?.index} style={styles.row}>
        {row.map(({ item, index }) => (
          <View key={index} style={styles.cell}>
            {renderItem(item)}
          </View>
        ))}
        {row.length === 1 ? <View style={styles.cell} /> : null}
      </View>
    ))}
  </View>
);

/**
 * The cells share a row equally. Three items give the rows [0, 1] and [2, empty cell]; without the
 * empty cell, item 2 would stretch over both columns.
 */
const styles = StyleSheet.create({
  rows: { gap: MEDIA_GRID_GAP },
  row: { flexDirection: 'row', gap: MEDIA_GRID_GAP },
  cell: { flex: 1 },
});
