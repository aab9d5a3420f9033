import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { WaitingCard } from '@/ui/looks/collect/WaitingCard';

import { useDiscounts, useReportsInbox, useReturnsInbox } from '../data/requestReads';
import { COLLECT_DISCOUNTS_PATH, COLLECT_REPORTS_PATH, COLLECT_RETURNS_PATH } from '../links';

// Each card reads for itself and is not there while nothing waits, so a page can always place it.

export function ReturnsCard({ ctx }: { ctx: ViewContext }) {
  const { open } = useNav();
  const { data } = useReturnsInbox();
  return <WaitingCard ctx={ctx} kind="returns" data={data} onOpen={() => open(COLLECT_RETURNS_PATH)} />;
}

export function ReportsCard({ ctx }: { ctx: ViewContext }) {
  const { open } = useNav();
  const { data } = useReportsInbox();
  return <WaitingCard ctx={ctx} kind="reports" data={data} onOpen={() => open(COLLECT_REPORTS_PATH)} />;
}

export function DiscountsCard({ ctx }: { ctx: ViewContext }) {
  const { open } = useNav();
  const { data } = useDiscounts();
  return <WaitingCard ctx={ctx} kind="discounts" data={data} onOpen={() => open(COLLECT_DISCOUNTS_PATH)} />;
}
