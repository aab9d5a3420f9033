import { useState } from 'react';

import { TextLine } from '@/ui/form/TextLine';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { MIN_SEARCH, useCollectSearch } from '../data/accountReads';
import { AccountCard } from '../kit/AccountCard';
import { Meta } from '../kit/captions';
import { ALWAYS_READY, Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';

export function CollectSearchScreen() {
  const { t } = useCollect();
  const [text, setText] = useState('');
  const asked = useDebouncedValue(text);
  const query = useCollectSearch(asked);
  // above the page's body, which goes while it loads and would take the keyboard with it
  const field = (
    <TextLine
      label={t('collect.search_title')}
      placeholder={t('collect.search_placeholder')}
      maxLength={60}
      value={text}
      onChange={setText}
    />
  );
  if (asked.trim().length < MIN_SEARCH)
    return (
      <Page title={t('collect.search_title')} query={ALWAYS_READY} tabs={field}>
        {() => <Meta text={t('collect.search_hint')} />}
      </Page>
    );
  return (
    <Page title={t('collect.search_title')} query={query} tabs={field}>
      {({ accounts }) =>
        accounts.length === 0 ? (
          <Meta text={t('collect.accounts_empty')} />
        ) : (
          <Paged items={accounts}>{(row) => <AccountCard key={row.cust_acc} row={row} />}</Paged>
        )
      }
    </Page>
  );
}
