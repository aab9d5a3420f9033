/*
 * Shows the library of documents in groups, with a search field and a tab for each brand. Files
 * and orders are loaded together and kept under one key. From there the data goes through an
 * index, then through the query and the brand into groups, and at last into slices that the list
 * draws one by one.
 */
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { SearchField } from '@/ui/form/SearchField';

import type { PoLibraryFile } from '../data/file';
import type { PoOrder } from '../data/order';
import { poApi } from '../data/poApi';
import { usePoRead } from '../data/usePoRead';
import { TabStrip } from '../kit/Chip';
import { PoFrame } from '../kit/PoFrame';
import { QuietLine } from '../kit/Section';
import { drawSlice, type Slice, slicesOf } from '../kit/slices';
import { usePoCtx } from '../kit/usePoCtx';
import { ALL_BRANDS, brandLabel, brandTabs } from '../model/brand';
import { fileRow, groupFiles, indexFiles } from '../model/files';
import { isolated } from '../model/names';
import { orderTitleOf } from '../model/orderWords';
import { orEmpty } from '../reads/lists';
import { FileRowView } from './FileRowView';

/**
 * Fills in a missing file name from the label. Only null or undefined is replaced, so an empty
 * name stays empty.
 */
const named = (file: PoLibraryFile): PoLibraryFile => ({ ...file, file_name: file.file_name ?? file.label });

async function loadLibrary() {
  // Both requests run at once. The orders serve only for the titles of groups, and a title can do
  // without its order.
  const [files, orders] = await Promise.all([poApi.library(), orEmpty(poApi.orders())]);
  return { files: files.map(named), orders };
}

/**
 * Reads the first file to name an order's group, so such a group must hold at least one file.
 */
function groupTitle(
  ctx: ViewContext,
  { kind, files: [first] }: ReturnType<typeof groupFiles>[number],
  orders: readonly PoOrder[],
) {
  if (kind !== 'order') return ctx.t(`po.fl_${kind}`);
  const order = orders.find(({ id }) => id === first.po_id);
  // When the order is not among those loaded, the brand of the first file stands in for the
  // order's title, still followed by the number.
  return joined(order ? orderTitleOf(ctx, order) : brandLabel(first, ctx.lang), isolated(first.po_number)) ?? '';
}

/** Every document that the employee may see. */
export function FilesScreen({ q = '' }: { q?: string }) {
  const ctx = usePoCtx();
  const { t } = ctx;
  const read = usePoRead(loadLibrary, 'files');
  const { data } = read;
  // `q` only sets the starting text; a later change of the prop does not touch what the user
  // typed.
  const [query, setQuery] = useState(q);
  const [brand, setBrand] = useState(ALL_BRANDS);
  // Kept apart from the grouping so that typing filters a ready index instead of building it
  // again.
  const index = useMemo(() => indexFiles(ctx, data?.files ?? []), [ctx, data]);
  // Built from all files and not from the matches, so the tabs stay put during a search.
  const tabs = useMemo(() => brandTabs(data?.files ?? [], ctx.lang, ctx.t('po.tab_all')), [ctx, data]);
  const items = useMemo(
    () =>
      groupFiles(index, query, brand).flatMap((group) =>
        slicesOf(
          group.key,
          groupTitle(ctx, group, data?.orders ?? []),
          ctx.t('po.fl_count', { count: group.files.length }),
          group.files,
        ),
      ),
    [ctx, data, index, query, brand],
  );
  const draw = useCallback(
    ({ item }: { item: Slice<PoLibraryFile> }) => drawSlice(item, (file) => <FileRowView row={fileRow(ctx, file)} />),
    [ctx],
  );
  const top = (
    <>
      <View style={styles.search}>
        <SearchField placeholder={t('po.fl_search')} value={query} onChange={setQuery} />
      </View>
      <TabStrip items={tabs} value={brand} onChange={setBrand} />
    </>
  );
  // The index knows nothing of the query or the brand. If it has entries while no items are left,
  // the filters hid them; otherwise there are no files at all.
  return (
    <PoFrame title={t('po.files_title')} read={read} top={top} list={{ items, draw }}>
      {items.length === 0 && <QuietLine text={t(index.length > 0 ? 'po.fl_none_match' : 'po.fl_empty')} />}
    </PoFrame>
  );
}

const styles = StyleSheet.create({ search: { paddingHorizontal: 16, paddingVertical: 4 } });
