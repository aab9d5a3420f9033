import { useState } from 'react';

import type { CachedRead } from '@/core/feature/useCachedRead';
import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { shiftPeriod } from '@/core/format/periods';
import type { TextKey } from '@/core/lang/i18n';
import { formatPeriod } from '@/ui/looks/glass/figures';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import { EmptyState } from '@/ui/read/EmptyState';

import { currentMonth } from '../model/localDates';
import { ConsolePage, type PageRow } from './ConsolePage';

/** The month of a page, which opens on the current one. */
export function useMonth() {
  const ctx = useCtx(useNow());
  const thisMonth = currentMonth(ctx.now);
  const [month, setMonth] = useState(thisMonth);
  const step = (months: number) => () => setMonth(shiftPeriod(month, months));
  return { ctx, month, onPrev: step(-1), onNext: month < thisMonth ? step(1) : undefined };
}

interface Props<Data> {
  title: TextKey;
  of: ReturnType<typeof useMonth>;
  read: CachedRead<Data>;
  rows: (data: Data) => readonly PageRow[];
}

/** A month of the field staff, with the way to the months before. */
export function MonthPage<Data>({ title, of: { ctx, month, ...steps }, read, rows }: Props<Data>) {
  const { t, lang } = ctx;
  const nav = useNav(false, '/services');
  const none = { key: 'none', node: <EmptyState icon="users" tone="stone" title={t('hr.monthEmpty')} /> };
  return (
    <ConsolePage
      ctx={ctx}
      title={t(title)}
      onBack={nav.back}
      read={read}
      rows={(data) => {
        const drawn = rows(data);
        return drawn.length > 0 ? drawn : [none];
      }}
    >
      <MonthStepper
        label={formatPeriod(month, lang)}
        prevLabel={t('owner.previous_month')}
        nextLabel={t('owner.next_month')}
        {...steps}
      />
    </ConsolePage>
  );
}
