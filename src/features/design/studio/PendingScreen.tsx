/*
 * Shows the studio's waiting requests as one long list that can be narrowed by stage, brand and
 * day. The filters start from the route's parameters and are then held here; they drive
 * `usePendingPages`, whose rows are turned into list items together with the first page. That
 * first page also supplies the brands and counts for the sheets. Each choice, or closing a sheet
 * without one, goes through `choose`.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';

import { isStillOf } from '@/core/feature/isStillOf';
import { oneOf } from '@/core/feature/parse';
import { isRealDate } from '@/core/format/days';
import { FilterPills } from '@/ui/form/FilterPills';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { StudioRowCell } from '@/ui/read/cells/StudioRowCell';
import { EmptyState } from '@/ui/read/EmptyState';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import { hiddenOrGated } from '../desk/hiddenOrGated';
import { StaleLine, Unread } from '../desk/Unread';
import { useStudioBase } from '../desk/useBase';
import { useParam } from '../desk/useParam';
import {
  brandOptions,
  filterPills,
  type PendingFilters,
  type PendingItem,
  pendingItems,
  stageOptions,
} from './pendingVM';
import { STAGES } from './studioAnswers';
import { usePendingPages } from './usePendingPages';

/** All that waits for the studio, the most urgent first. */
export function PendingScreen() {
  const base = useStudioBase('/');
  const { ctx, nav } = base;
  const param = useParam();
  // The parameters are read once, at the first render. A day that is not a real date is dropped,
  // and a brand without names in the route gets empty ones. The stage starts unset.
  const [filters, setFilters] = useState((): PendingFilters => {
    const [brand, day] = [param('brand'), param('day')];
    return {
      stage: null,
      day: isRealDate(day) ? day : null,
      brand: brand ? { id: brand, name: { ar: param('ar') ?? '', en: param('en') ?? '' } } : null,
    };
  });
  // Holds the key of the pressed filter pill, `stage` or `brand`, so at most one sheet is open.
  // The `day` pill opens none: pressing it removes the day.
  const [sheet, setSheet] = useState<string | null>(null);
  const [search, setSearch] = useState('');
  // `more` is asked for at the end of the list only while `state` is idle and the read is online,
  // so a running or failed page is not requested again by scrolling.
  const { read, rows, isWhole, state, more } = usePendingPages(base, filters);
  const first = read.data;
  const { receivedAt } = read;
  const items = useMemo(() => {
    // Both the first page and the rows are needed; until then the list is empty and the header
    // tells how the read stands.
    if (!first || !rows) return [];
    // its day and its piles are those of the day on which it came
    const ofToday = isStillOf('day', receivedAt, ctx.now) ? first : { ...first, today: null, counts: null };
    return pendingItems(ctx, ofToday, rows, filters, isWhole);
  }, [ctx, first, rows, receivedAt, filters, isWhole]);

  const renderItem = useCallback(
    ({ item }: { item: PendingItem }) => {
      // `first` and `last` tell the cell where it stands in its group. What is neither a row nor a
      // section is a line saying that nothing is there.
      if (item.type === 'row')
        return <StudioRowCell vm={item.vm} first={item.first} last={item.last} onOpen={nav.open} />;
      return item.type === 'section' ? (
        <SectionTitle title={item.title} />
      ) : (
        <EmptyState icon="check" tone="stone" title={item.title} />
      );
    },
    [nav],
  );

  // Called without a change it just closes the sheet and keeps the filters. The search is emptied
  // in either case, so the next opening starts with the full list of brands.
  function choose(change: Partial<PendingFilters> = {}): void {
    setFilters({ ...filters, ...change });
    setSheet(null);
    setSearch('');
  }
  // An empty key means no brand filter. A brand that came by the route may be missing from the
  // first page; choosing it again finds nothing there and keeps the one already set, with its
  // names.
  const brandWith = (key: string) => (key ? (first?.brands.find((brand) => brand.id === key) ?? filters.brand) : null);
  // Speaks only of further pages, so it needs a first one. A failed page appears as an error whose
  // retry is `more`; any other state except idle appears as loading.
  const footer =
    first && state !== 'idle' ? (
      <View style={{ paddingTop: 12 }}>
        <Unread ctx={ctx} read={{ status: state === 'failed' ? 'error' : 'loading', refresh: more }} />
      </View>
    ) : null;

  return (
    hiddenOrGated({ ...base, gated: base.locked }, read) ?? (
      <Frame>
        <Header ctx={ctx} title={ctx.t('design.pending_designs')} onBack={nav.back}>
          <FilterPills
            pills={filterPills(ctx, filters)}
            onPress={(key) => (key === 'day' ? choose({ day: null }) : setSheet(key))}
          />
        </Header>
        <LongList
          data={items}
          renderItem={renderItem}
          onEndReached={state === 'idle' && read.online ? more : undefined}
          ListFooterComponent={footer}
          ListHeaderComponent={
            <>
              <StaleLine ctx={ctx} read={read} />
              <Unread ctx={ctx} read={read} />
            </>
          }
          refreshControl={<PullToRefresh />}
        />
        <OptionSheet
          visible={sheet === 'stage'}
          title={ctx.t('design.status')}
          options={stageOptions(ctx, first?.counts ?? null, filters.stage)}
          onChoose={(key) => choose({ stage: oneOf(key, STAGES) })}
          onClose={() => choose()}
        />
        <OptionSheet
          visible={sheet === 'brand'}
          title={ctx.t('design.brand')}
          options={brandOptions(ctx, first?.brands ?? [], filters.brand, search)}
          search={{ value: search, onChange: setSearch, placeholder: ctx.t('design.search_brand') }}
          onChoose={(key) => choose({ brand: brandWith(key) })}
          onClose={() => choose()}
        />
      </Frame>
    )
  );
}
