/*
 * Lists employees' requests under two rows of filter chips, one for status and one for type. The
 * chosen chips are the arguments of the read, so picking another one changes what is asked for.
 * Tapping a row puts its item into `asked`, which brings up the decision sheet beside the page.
 */
import { useCallback, useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { EmptyState } from '@/ui/read/EmptyState';

import type { Ways } from '../../kit/useWays';
import type { HrPage } from '../../links';
import { useHrInbox } from '../data/hrConsole';
import type { InboxItem } from '../data/hrParse';
import { itemId } from '../model/inbox';
import { ConsolePage } from '../parts/ConsolePage';
import { DecisionSheet } from '../parts/DecisionSheet';
import { InboxRow } from '../parts/InboxRow';

/**
 * Pairs of a filter value and its label's key. The empty value means that this filter is off.
 */
const STATUSES = [
  ['pending', 'hr.statusPending'],
  ['approved', 'hr.statusApproved'],
  ['rejected', 'hr.statusRejected'],
  ['', 'hr.inboxAll'],
] as const;
const TYPES = [
  ['', 'hr.inboxAll'],
  ['leave', 'hr.inboxLeave'],
  ['money', 'hr.inboxMoney'],
] as const;

/** What employees have asked for, and HR's decision on it. */
export function HrInboxScreen({ ways }: { ways: Ways<HrPage> }) {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const [status, setStatus] = useState<string>('pending');
  const [type, setType] = useState<string>('');
  // Null until the first tap. Closing only sets `open` to false and keeps the item, so the sheet
  // stays mounted and still has its content while it goes away.
  const [asked, setAsked] = useState<{ readonly item: InboxItem; readonly open: boolean } | null>(null);
  // The empty chip value becomes null here. At the start the call is `useHrInbox('pending',
  // null)`: pending requests of both types.
  const read = useHrInbox(status || null, type || null);
  const show = useCallback((item: InboxItem) => setAsked({ item, open: true }), []);
  // Serves both filter lists, which is why the literal keys are widened to plain strings.
  const chips = (list: typeof STATUSES | typeof TYPES, chosen: string) =>
    list.map(([key, label]) => ({ key: key as string, label: t(label), selected: key === chosen }));

  // The sheet is keyed by item, so tapping a different request starts a new sheet instead of
  // reusing the state of the last one.
  return (
    <>
      <ConsolePage
        ctx={ctx}
        title={t('hr.inbox')}
        onBack={ways.back}
        trailing={
          <RoundIcon
            icon="wallet"
            accessibilityLabel={t('hr.payroll')}
            onPress={() => ways.open({ show: 'payroll' })}
          />
        }
        read={read}
        rows={(items) =>
          items.length > 0
            ? items.map((item) => ({ key: itemId(item), node: <InboxRow ctx={ctx} item={item} onPress={show} /> }))
            : [{ key: 'none', node: <EmptyState icon="inbox" tone="stone" title={t('hr.inboxEmpty')} /> }]
        }
      >
        <FlatChipRow chips={chips(STATUSES, status)} onSelect={setStatus} />
        <FlatChipRow chips={chips(TYPES, type)} onSelect={setType} />
      </ConsolePage>
      {asked && (
        <DecisionSheet
          key={itemId(asked.item)}
          ctx={ctx}
          {...asked}
          onClose={() => setAsked({ ...asked, open: false })}
        />
      )}
    </>
  );
}
