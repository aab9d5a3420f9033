/*
 * Shows the posts as one sectioned list under a search field and a filter button. The applied
 * filters belong to the parent, while the search text and the filter draft live here. Filters,
 * settled search text and the Baghdad day go into `usePosts`, whose rows `postsItems` turns into
 * heads and rows for the list. Waiting, errors and the empty card stand in the list's header, and
 * paging stands in its footer. A draft reaches the query when the sheet applies it through
 * `onFilters`.
 */
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { baghdadDay } from '@/core/format/days';
import { counted } from '@/core/format/figures';
import { GhostButton } from '@/ui/button/GhostButton';
import { SearchField } from '@/ui/form/SearchField';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { FilterButton } from '@/ui/read/FilterButton';
import { SkeletonRows } from '@/ui/status/SkeletonRows';
import { StateCard } from '@/ui/status/StateCard';

import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import { PostRowCell } from '../../kit/PostRowCell';
import { SectionHead } from '../../kit/SectionHead';
import { SocialGate } from '../../kit/SocialGate';
import type { SocialBase } from '../../kit/useSocialBase';
import { Waiting, waitOf } from '../../kit/Waiting';
import { BrandCollections } from './BrandCollections';
import { FiltersSheet } from './FiltersSheet';
import { filtersOn, isShortened, type PostFilters } from './postFilters';
import { type PostsItem, postsItems } from './postsItems';
import { usePosts } from './usePosts';

interface Props {
  base: SocialBase;
  filters: PostFilters;
  onFilters: (filters: PostFilters) => void;
}

export function PostsTab({ base, filters, onFilters }: Props) {
  const { ctx, nav, source } = base;
  const { t } = ctx;
  const [search, setSearch] = useState('');
  // The draft sits beside the visibility flag. Opening the sheet copies the applied filters into
  // it, so edits that were closed without applying are gone the next time.
  const [sheet, setSheet] = useState({ visible: false, value: filters });
  // The search text is trimmed after the delay, so typing spaces around a word does not change the
  // query.
  const { read, past, noPast, rows, more, paging, hasMore, refresh } = usePosts(
    source,
    filters,
    useDebouncedValue(search).trim(),
    baghdadDay(ctx.now),
  );
  // overdue and failed posts come on top: without the look back the rows would jump
  const wait = waitOf(read) ?? (past || noPast ? null : 'loading');
  // A look back of 7 days gives the text for the section heads. The usual 30 days, or a past that
  // has not arrived, gives null.
  const pastSpan = isShortened(past) ? counted(ctx, 'social.last_days', past.days) : null;
  // While the tab waits the list is empty and its header alone is seen. The memo keeps the items
  // across renders that change none of its inputs, such as a key press in the search field.
  const items = useMemo(() => (wait ? [] : postsItems(ctx, rows, pastSpan)), [wait, ctx, rows, pastSpan]);
  // Kept stable because the memoised cells compare props by identity: an inline renderer would be
  // new on every render.
  const draw = useCallback(
    ({ item }: { item: PostsItem }) =>
      item.type === 'row' ? (
        <PostRowCell ctx={ctx} post={item.post} first={item.first} last={item.last} onOpen={nav.open} />
      ) : (
        <SectionHead title={item.title} aside={item.aside} />
      ),
    [ctx, nav],
  );
  // Changes the visibility alone. After clearing, the old draft stays in the hidden sheet, and the
  // next opening replaces it.
  const close = () => setSheet({ ...sheet, visible: false });

  // When the look back failed, the error stands above the rows that did arrive. The empty card is
  // then held back, since a failed read does not prove that there are no posts.
  const header = wait ? (
    <Waiting state={wait} onRetry={refresh} />
  ) : (
    <>
      {noPast && <Waiting state="error" onRetry={refresh} />}
      <BrandCollections base={base} brandId={filters.brandId} />
      {rows.length === 0 && !noPast && <StateCard icon="mega" title={t('events.posts_count', { count: 0 })} />}
    </>
  );
  // A failed page waits for a press: `onEndReached` asks for more only when paging is idle, so
  // scrolling does not repeat the request.
  const footer = !wait && rows.length > 0 && (
    <View style={[look.aboveFab, styles.foot]}>
      {paging === 'loading' && <SkeletonRows count={1} />}
      {paging === 'failed' && <Waiting state="error" onRetry={() => void more()} />}
      {paging === 'idle' && hasMore && <GhostButton label={t('social.show_more')} onPress={() => void more()} />}
      <Hint text={t('social.auto_delete_note')} />
    </View>
  );
  return (
    <SocialGate read={read}>
      <View style={[look.line, styles.tools]}>
        <View style={look.fill}>
          <SearchField placeholder={t('social.search_posts')} value={search} onChange={setSearch} />
        </View>
        <FilterButton
          label={t('sales.filters')}
          count={filtersOn(filters)}
          onPress={() => setSheet({ visible: true, value: filters })}
        />
      </View>
      <LongList
        data={items}
        renderItem={draw}
        ListHeaderComponent={header}
        ListFooterComponent={footer || null}
        onEndReached={() => paging === 'idle' && !wait && void more()}
        refreshControl={<PullToRefresh />}
      />
      <FiltersSheet
        ctx={ctx}
        {...sheet}
        onChange={(value) => setSheet({ ...sheet, value })}
        onClose={close}
        onApply={(value) => {
          onFilters(value);
          close();
        }}
      />
    </SocialGate>
  );
}

const styles = StyleSheet.create({ tools: { paddingHorizontal: 16, paddingBottom: 6 }, foot: { paddingTop: 10 } });
