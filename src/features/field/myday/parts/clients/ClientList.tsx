/*
 * Searches, filters and lists clients. Typed text becomes search after a delay; search and the
 * chosen areas go into the read, and its answer is narrowed here by the filter in force and drawn
 * in steps. The chips and the filter sheet change the same filter state, so they cannot drift
 * apart. The filter, the text and the number of rows live only in this component and start afresh
 * when it is mounted again.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { SearchField } from '@/ui/form/SearchField';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';
import { Text } from '@/ui/text/Text';

import { useAreas } from '../../../clientbook/areas';
import { FilterChip } from '../../../kit/FilterChip';
import { look } from '../../../kit/look';
import { Notice, Waiting } from '../../../kit/Notice';
import { CLIENT_MAP_PATH, NEW_CLIENT_PATH } from '../../../links';
import { useListedClients } from '../../data/useListedClients';
import { useOpenClient } from '../../data/useOpenClient';
import { countChoices, emptyFilter, filterInForce, matchesFilter } from '../../model/clientFilter';
import { CLASSES } from '../../model/visitEntries';
import { ClientFilterSheet } from './ClientFilterSheet';
import { ClientRow } from './ClientRow';

/**
 * The number of rows drawn at first and added by each press on the chip for more: 40, 80, 120.
 */
const STEP = 40;

/** The employee's clients and those around the phone, nearest first; by a name, any client. */
export function ClientList({ ctx }: { ctx: ViewContext }) {
  const { t } = ctx;
  const [text, setText] = useState('');
  // The field shows text at once, while the read and the filter wait for search, so they do not
  // run at every letter.
  const search = useDebouncedValue(text);
  const [filter, setFilter] = useState(emptyFilter);
  const [isFiltering, setFiltering] = useState(false);
  const { clients, isError, isPlaceholderData, refetch } = useListedClients(search, filter.area);
  const areas = useAreas().data?.areas;
  // The chosen areas have already gone into the read; here each client is tested against what
  // filterInForce makes of the filter and the search. Missing clients give an empty list, which
  // nothing() explains.
  const found = useMemo(() => {
    const inForce = filterInForce(filter, search);
    return clients?.filter((client) => matchesFilter(client, inForce)) ?? [];
  }, [clients, filter, search]);
  const [more, setMore] = useState({ search, filter, rows: STEP });
  // The row count holds only for the search and the filter object it was set with. After 80 rows,
  // a changed filter no longer matches by reference, so the list falls back to 40 with no effect
  // needed to reset it.
  const rows = more.search === search && more.filter === filter ? more.rows : STEP;

  const open = useOpenClient();
  const nav = useNav();
  // Tested on the clients before filtering, so choosing one class does not take away the chips of
  // the others. A class already chosen stays even when no client has it, or it could not be
  // switched off here.
  const classes = CLASSES.filter(
    (cls) => filter.cls.includes(cls) || clients?.some(({ client_tag }) => client_tag === cls),
  );
  const choices = countChoices(filter);
  const isMine = filter.kind === 'mine';
  // True while the rows may still answer an earlier question: the data is a placeholder, or the
  // typed text has not reached search yet. Both sides are trimmed, so a space at the end does not
  // count as a new search.
  const isSearching = isPlaceholderData || text.trim() !== search.trim();

  // Called only when no client is left to draw. The error comes first, because a failed read
  // without clients would otherwise wait for good. The texts for an empty result come only once
  // the answer fits the typed text, and chosen filters are named as the cause before the search
  // is.
  function nothing() {
    if (isError) return <Notice text={t('myDay.clients.failed')} onRetry={() => void refetch()} />;
    if (!clients || isSearching) return <Waiting />;
    return (
      <Notice
        text={t(choices > 0 ? 'myDay.clients.noneFiltered' : search ? 'myDay.clients.noneFound' : 'myDay.clients.none')}
      />
    );
  }
  return (
    <>
      <View style={look.line}>
        <View style={look.grow}>
          <SearchField placeholder={t('myDay.clients.search')} value={text} onChange={setText} />
        </View>
        <GlassIconBtn
          icon="options-outline"
          size={46}
          label={t('myDay.filter.title')}
          badge={choices || null}
          onPress={() => setFiltering(true)}
        />
      </View>
      <View style={look.wrap}>
        <FilterChip
          icon="person-outline"
          label={t('myDay.filter.kind_mine')}
          on={isMine}
          onPress={() => setFilter({ ...filter, kind: isMine ? 'all' : 'mine' })}
        />
        {classes.map((cls) => (
          <FilterChip
            key={cls}
            label={cls}
            on={filter.cls.includes(cls)}
            onPress={() => setFilter({ ...filter, cls: toggled(filter.cls, cls) })}
          />
        ))}
        <FilterChip
          role="button"
          icon="map-outline"
          label={t('myDay.clients.map')}
          onPress={() => nav.open(CLIENT_MAP_PATH)}
        />
        <FilterChip
          role="button"
          icon="person-add-outline"
          label={t('myDay.clients.add')}
          onPress={() => nav.open(NEW_CLIENT_PATH)}
        />
      </View>
      {found.length === 0 ? (
        nothing()
      ) : (
        <>
          <Text variant="caption" role="status" style={look.soft}>
            {isSearching ? t('myDay.clients.searching') : t('myDay.clients.count', { n: found.length })}
          </Text>
          <View style={look.plate}>
            {found.slice(0, rows).map((client, at) => (
              <ClientRow key={client.id} ctx={ctx} client={client} first={at === 0} onOpen={open} />
            ))}
          </View>
        </>
      )}
      {found.length > rows && (
        <FilterChip
          role="button"
          label={t('myDay.clients.more')}
          onPress={() => setMore({ search, filter, rows: rows + STEP })}
        />
      )}
      <ClientFilterSheet
        ctx={ctx}
        visible={isFiltering}
        filter={filter}
        clients={clients}
        areas={areas}
        onChange={setFilter}
        onClose={() => setFiltering(false)}
      />
    </>
  );
}
