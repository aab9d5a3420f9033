import { useMemo, useState } from 'react';

import { SearchField } from '@/ui/form/SearchField';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { IconButton } from '@/ui/read/IconButton';

import { pharmacyMapPath } from '../../links';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { NO_FILTERS, type PharmacyListFilters } from '../data/filters';
import { usePharmacyList } from '../data/usePharmacyList';
import { pharmaciesVM } from '../model/pharmaciesVM';
import { Body } from '../parts/Body';
import { Filters } from '../parts/Filters';
import { CountTiles, TagTabs } from '../parts/listControls';
import { useOpenHandlers, usePharmacyTarget } from './handlers';
import { usePharmacyOptions } from './usePharmacyOptions';

interface Props {
  /** Begins with those that have stopped ordering. */
  quiet: boolean;
  /** A manager's own, without the team's. */
  mine: boolean;
}

/** The pharmacies that a representative or a manager's teams serve. */
export function PharmaciesScreen({ quiet, mine }: Props) {
  const base = useBase();
  const { ctx, nav, viewer } = base;
  const [filters, setFilters] = useState<PharmacyListFilters>({ ...NO_FILTERS, status: quiet ? 'quiet' : 'all' });
  const [text, setText] = useState('');
  const query = useDebouncedValue(text).trim();
  const target = usePharmacyTarget(base);
  const h = useOpenHandlers(nav.open);
  const { read, body, tags, current, pages } = usePharmacyList(base, filters, mine ? viewer.employeeId : null);
  const { input: options, state, loading, reload } = usePharmacyOptions(base, filters, body);

  const self = viewer.employeeId;
  const vm = useMemo(
    () => body && pharmaciesVM(ctx, { body, filters, tags, current, query, self, target, options }),
    [ctx, body, filters, tags, current, query, self, target, options],
  );
  const { tiles, tabs, items } = vm ?? { tiles: [], tabs: [], items: [] };
  // a search looks through the loaded pages alone, and would otherwise load them all
  const searchOn = query && body?.next_cursor ? ctx.t('field.load_more') : null;
  const more = pages.failed ? ctx.t('field.page_failed') : searchOn;
  const isLinked = body?.linked !== false;
  const controls = isLinked && (
    <>
      <CountTiles tiles={tiles} onPick={(status) => setFilters({ ...filters, status })} />
      <TagTabs tabs={tabs} onPick={(tag) => setFilters({ ...filters, tag })} />
      <Filters
        ctx={ctx}
        state={{ ...state, tabs: tabs.length > 0 }}
        loading={loading}
        onOpen={reload}
        onChange={setFilters}
      />
    </>
  );
  return (
    <FieldPage
      base={base}
      needs="pharmacies"
      reads={[read]}
      title={ctx.t(options.manager && !mine ? 'field.team_pharmacies' : 'field.my_pharmacies')}
      trailing={
        <IconButton icon="pin" label={ctx.t('field.pharmacy_map')} onPress={() => nav.open(pharmacyMapPath(mine))} />
      }
      filters={
        isLinked && <SearchField placeholder={ctx.t('field.search_pharmacies')} value={text} onChange={setText} />
      }
    >
      <Body
        ctx={ctx}
        read={read}
        items={items}
        h={h}
        controls={controls}
        pages={current ? { ...pages, more } : undefined}
      />
    </FieldPage>
  );
}
