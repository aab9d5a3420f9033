import { useCallback, useMemo, useState } from 'react';

import { SearchField } from '@/ui/form/SearchField';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { clientSearchReadPath, parseClientSearch } from '../data/clientReports';
import { type ClientListItem, searchItems } from '../model/clientItems';
import { ClientCell } from '../parts/ClientCell';

const TYPING_MS = 400;

/** Finds any client of the viewer's people. */
export function ClientSearchScreen() {
  const base = useBase();
  const { ctx, nav, served } = base;
  const [text, setText] = useState('');
  const q = useDebouncedValue(text, TYPING_MS).trim();
  // every stored search would push a report off the phone
  const read = useDailyRead(served.clients ? clientSearchReadPath(q) : null, parseClientSearch, { cache: q === '' });
  const { section, refresh } = read;
  const items = useMemo(() => searchItems(ctx, { q, read: section }), [ctx, q, section]);
  const handlers = useMemo(() => ({ onOpen: nav.open, onRetry: refresh }), [nav, refresh]);
  const draw = useCallback(({ item }: { item: ClientListItem }) => <ClientCell item={item} h={handlers} />, [handlers]);
  return (
    <FieldPage
      base={base}
      needs="clients"
      reads={[read]}
      title={ctx.t('field.client_search_title')}
      filters={<SearchField placeholder={ctx.t('field.client_search_placeholder')} value={text} onChange={setText} />}
    >
      <FieldList ctx={ctx} reads={[read]} data={items} renderItem={draw} />
    </FieldPage>
  );
}
