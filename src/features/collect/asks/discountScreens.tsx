/*
 * Holds the list of discount requests and the page of a single one, both built on the same card.
 * The list divides requests into waiting, own and decided ones, and a tap leads to the page. There
 * the card gains the money details, an approved request gains its paper, and the footer offers the
 * decision or withdrawal that the loaded rights allow.
 */
import type { PropsWithChildren } from 'react';

import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { PulseCta } from '@/ui/button/PulseCta';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';

import { pctText } from '../data/amounts';
import { DISCOUNT_TONE } from '../data/discount';
import { type DiscountRequest, useDiscount, useDiscountPaper, useDiscounts } from '../data/requestReads';
import { printDiscountPaper, shareDiscountPaper } from '../discountPaper';
import { Page } from '../kit/Page';
import { toneIn, useCollect } from '../kit/useCollect';
import { COLLECT_DISCOUNT_NEW_PATH, COLLECT_DISCOUNTS_PATH, collectDiscountPath } from '../links';
import { ApproveSheet } from './ApproveSheet';
import { Decision } from './Decision';
import { PaperActions } from './PaperActions';
import { RequestCard, RequestNotes } from './RequestCard';
import { RequestInbox } from './RequestInbox';

/**
 * Without a `path` the card does not react to a tap, which is how the detail page uses it;
 * `children` fill its lower part there.
 */
function DiscountCard({ r, path, children }: PropsWithChildren<{ r: DiscountRequest; path?: string }>) {
  const { t, word } = useCollect();
  const discountStatusText = word('collect.disc_st_', r.status);
  // Once a percentage has been approved it takes the place of the wanted one. With 5 current, 10
  // wanted and 8 approved, the line runs from 5 to 8. An approved 0 would also count, since `??`
  // skips null and undefined alone. The detail page lists the wanted percentage in its own row, so
  // it stays visible.
  const change = t('collect.disc_pct_line', {
    from: pctText(r.current_pct),
    to: pctText(r.approved_pct ?? r.wanted_pct),
  });
  return (
    <RequestCard
      of={r}
      path={path}
      what={t('collect.disc_paying')}
      amount={r.paying_iqd}
      meta={joined(change, t('collect.disc_by', { by: r.by, date: dmy(r.at) }))}
      tone={toneIn(DISCOUNT_TONE, r.status)}
      status={discountStatusText}
    >
      {children}
    </RequestCard>
  );
}

/**
 * The button for a new request appears when nothing is waiting and nothing is decided. The user's
 * own requests do not count towards this, so the button can stand above a filled list of them.
 */
export function CollectDiscountsScreen() {
  const { t, nav } = useCollect();
  return (
    <Page title={t('collect.disc_list_title')} query={useDiscounts()}>
      {({ waiting, mine, decided }) => (
        <>
          {waiting.length + decided.length === 0 && (
            <PulseCta
              icon="check"
              label={t('collect.disc_new_title')}
              onPress={() => nav.open(COLLECT_DISCOUNT_NEW_PATH)}
            />
          )}
          <RequestInbox
            sections={[
              ['collect.disc_waiting_head', waiting],
              ['collect.disc_mine', mine],
              ['collect.disc_decided_head', decided],
            ]}
            empty="collect.disc_empty"
          >
            {(r) => <DiscountCard key={r.id} r={r} path={collectDiscountPath(r.id)} />}
          </RequestInbox>
        </>
      )}
    </Page>
  );
}

/**
 * Two queries work together here: the request itself, and its paper, which depends on the
 * request's status.
 */
export function CollectDiscountScreen({ id }: { id: number | null }) {
  const { t } = useCollect();
  const query = useDiscount(id);
  // False while the request is loading, because there is no data to compare yet.
  const isApproved = query.data?.discount.status === 'approved';
  // Called on every render, as React requires of hooks, so approval is passed as an argument
  // instead of deciding whether the call happens.
  const paper = useDiscountPaper(id, isApproved);
  // What remains of the answer besides the discount is passed on as `rights`, so `can_decide` and
  // `can_withdraw` come from the same load as the request.
  return (
    <Page title={t('collect.disc_title')} back={COLLECT_DISCOUNTS_PATH} query={query}>
      {({ discount: r, ...rights }) => (
        <>
          <DiscountCard r={r}>
            <Hair />
            <KV k={t('collect.open_amount')} v={fmt(r.owed_iqd)} />
            <KV k={t('collect.disc_wanted')} v={pctText(r.wanted_pct)} />
            <KV k={t('collect.money_discount')} v={fmt(r.discount_iqd)} strong />
            <KV k={t('collect.disc_left')} v={fmt(r.remaining_after_iqd)} />
            <RequestNotes of={r} />
          </DiscountCard>
          {isApproved && <PaperActions read={paper} share={shareDiscountPaper} print={printDiscountPaper} />}
          <Decision kind="discounts" id={r.id} rights={rights}>
            {(sheet) => <ApproveSheet {...sheet} kind="discounts" id={r.id} status={r.status} discount={r} />}
          </Decision>
        </>
      )}
    </Page>
  );
}
