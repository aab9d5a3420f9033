/*
 * Lists accounts with a choice of order and filter, either the user's own or one salesman's. The
 * screen loads the rows and the inner list narrows and sorts them on the phone, so changing order,
 * filter or text asks the server for nothing. The two views differ in the tabs, the title and the
 * way to search.
 */
import { useMemo, useState } from 'react';

import { TextLine } from '@/ui/form/TextLine';
import { UpdatedLine } from '@/ui/looks/collect/UpdatedLine';

import { type AccountMode, filterAccounts, sortAccounts } from '../data/accountList';
import { type AccountRow, useCollectAccounts } from '../data/accountReads';
import { AccountCard } from '../kit/AccountCard';
import { Meta } from '../kit/captions';
import { Choice } from '../kit/Choice';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { SearchLink } from '../kit/SearchLink';
import { useCollect } from '../kit/useCollect';
import { CollectTabs } from './CollectTabs';

/** The user's own accounts, or for a manager those of one salesman. */
export function CollectAccountsScreen({ salesman }: { salesman: number | null }) {
  const { t } = useCollect();
  // Null means the user's own accounts. Compared with null, not by truthiness, so an id of 0 would
  // still count as a salesman.
  const own = salesman === null;
  const query = useCollectAccounts(salesman);
  return (
    <Page
      title={t(own ? 'collect.title' : 'collect.accounts_title')}
      query={query}
      tabs={own && <CollectTabs active="accounts" />}
    >
      {({ accounts, as_of }) => <List rows={accounts} asOf={as_of} own={own} />}
    </Page>
  );
}

/**
 * `rows` is the full loaded set. `own` swaps the text field for a link to the search screen.
 */
interface ListProps {
  rows: readonly AccountRow[];
  asOf: string | null;
  own: boolean;
}

function List({ rows, asOf, own }: ListProps) {
  const { ctx, t } = useCollect();
  const [order, setOrder] = useState<'due' | 'amount' | 'old'>('due');
  const [filter, setFilter] = useState<AccountMode>('all');
  // Stays empty in the user's own view, where no field is drawn to change it.
  const [text, setText] = useState('');
  // Filters first and then sorts what is left. The memo keeps the same array when something else
  // redraws the list, so the work isn't repeated.
  const visible = useMemo(() => sortAccounts(filterAccounts(rows, filter, text), order), [rows, filter, text, order]);
  const label = t('collect.accounts_title');
  // The key of `Paged` holds the filter and the text, so a new search starts its paging afresh.
  // The order is not in it, so sorting again keeps the paging state.
  return (
    <>
      <UpdatedLine ctx={ctx} asOf={asOf} />
      {own ? (
        <SearchLink />
      ) : (
        <TextLine
          label={t('collect.tab_search')}
          placeholder={t('collect.search_placeholder')}
          maxLength={60}
          value={text}
          onChange={setText}
        />
      )}
      <Choice
        label={label}
        values={['due', 'amount', 'old']}
        value={order}
        textOf={(each) => t(`collect.accounts_sort_${each}`)}
        onChange={setOrder}
      />
      <Choice
        label={label}
        values={['all', 'near', 'over']}
        value={filter}
        textOf={(each) => t(`collect.accounts_filter_${each}`)}
        onChange={setFilter}
      />
      {visible.length === 0 && <Meta text={t('collect.accounts_empty')} />}
      <Paged key={`${filter} ${text}`} items={visible}>
        {(row) => <AccountCard key={row.cust_acc} row={row} />}
      </Paged>
    </>
  );
}
