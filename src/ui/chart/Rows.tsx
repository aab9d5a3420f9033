import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props<Item> {
  items: readonly Item[];
  cols: number;
  gap: number;
  /** A cell that is to be as tall as its neighbours grows (`flexGrow`). */
  children: (item: Item) => ReactNode;
}

/** Cells in rows of `cols`. A short last row is filled up, so that no cell grows wider than its column. */
export function Rows<Item extends { readonly key: string }>({ items, cols, gap, children }: Props<Item>) {
  const rows = Array.from({ length: Math.ceil(items.length / cols) }, (_, row) =>
    items.slice(row * cols, (row + 1) * cols),
  );
  return (
    <View style={{ gap }}>
      {rows.map((row) => (
        <View key={row[0]?.key} style={[styles.row, { gap }]}>
          {row.map((item) => (
            <View key={item.key} style={styles.cell}>
              {children(item)}
            </View>
          ))}
          {Array.from({ length: cols - row.length }, (_, i) => (
            <View key={i} style={styles.cell} />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, cell: { flex: 1 } });
