/*
 * Shows the review of one customer for one month, or a message with a retry when the read succeeds
 * without a review. The month is settled first, then drives the read, the detail and the links to
 * other customers, so moving from one customer to the next stays in the same month.
 */
import { useState } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';

import { EGO_CUSTOMERS_PATH, egoCustomerPath } from '../../links';
import { useEgoCustomer } from '../data/reads';
import { dubaiMonth, MONTH_RE } from '../model/dubaiTime';
import { Detail } from '../parts/Detail';
import { FeedMessage, FeedPage } from '../parts/FeedPage';

/** One customer's month. An address without a month, or with none that exists, means the current one. */
export function EgoCustomerScreen({ id, month: asked }: { id: string; month: string | null }) {
  // State keeps the time of the first render. If the page stays open past the end of a month, the
  // default month and the read do not jump to the next one.
  const [opened] = useState(useNow());
  const ctx = useCtx(opened);
  const nav = useNav(false, EGO_CUSTOMERS_PATH);
  const month = asked && MONTH_RE.test(asked) ? asked : dubaiMonth(opened);
  const read = useEgoCustomer(month, id);
  return (
    <FeedPage ctx={ctx} nav={nav} title={ctx.t('ego.detail_title')} read={read} icon="person">
      {({ review }) =>
        review ? (
          <DockScrollView refreshControl={<PullToRefresh />}>
            <Detail
              ctx={ctx}
              review={review}
              month={month}
              onOpen={(payerId) => nav.open(egoCustomerPath(payerId, month))}
            />
          </DockScrollView>
        ) : (
          <FeedMessage ctx={ctx} icon="person" text={ctx.t('ego.not_found')} onRetry={() => void read.refetch()} />
        )
      }
    </FeedPage>
  );
}
