/*
 * Holds the inbox of return requests and the page of a single return, both built on one card. The
 * page lists the returned lines inside the card and adds the paper once the return is approved.
 * Below that, the decision footer opens the same approval sheet that discounts use, here without a
 * discount.
 */
import type { PropsWithChildren } from 'react';

import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';

import { type ReturnRequest, useReturn, useReturnPaper, useReturnsInbox } from '../data/requestReads';
import { RETURN_TONE } from '../data/returns';
import { Page } from '../kit/Page';
import { toneIn, useCollect } from '../kit/useCollect';
import { COLLECT_RETURNS_PATH, collectReturnPath } from '../links';
import { printReturnPaper, shareReturnPaper } from '../papers/returnPaper';
import { ApproveSheet } from './ApproveSheet';
import { Decision } from './Decision';
import { PaperActions } from './PaperActions';
import { RequestCard, RequestNotes } from './RequestCard';
import { RequestInbox } from './RequestInbox';

/**
 * Shows return number, invoice number and invoice date in one line, isolating the number and the
 * date so that mixed text directions do not reorder them.
 */
function ReturnCard({ r, path, children }: PropsWithChildren<{ r: ReturnRequest; path?: string }>) {
  const { t, word } = useCollect();
  // Anything but exactly `entered` counts as expected, a missing value included.
  const credit = r.alpha === 'entered' ? 'entered' : 'expected';
  // Approval is divided into two wordings by the state of the credit: an approved return whose
  // `alpha` is `entered` reads as entered, any other approved one as expected. The remaining
  // statuses use their own word. The tone is taken from the plain status, so both approved
  // wordings share a colour.
  const returnStatusText = word('collect.ret_st_', r.status === 'approved' ? credit : r.status, { cm: r.cm });
  return (
    <RequestCard
      of={r}
      path={path}
      what={[isolate(r.ret_no), t('collect.invoice_title', { no: r.inv_no }), isolate(dmy(r.inv_date))].join(' · ')}
      amount={r.value_iqd}
      meta={joined(t('collect.ret_by', { by: r.by, date: dmy(r.at) }), t('collect.ret_pieces_n', { n: fmt(r.pieces) }))}
      tone={toneIn(RETURN_TONE, r.status)}
      status={returnStatusText}
    >
      {children}
    </RequestCard>
  );
}

/**
 * Waiting returns come before the user's own; a tap on a card opens the return by its id.
 */
export function CollectReturnsScreen() {
  const { t } = useCollect();
  return (
    <Page title={t('collect.rets_title')} query={useReturnsInbox()}>
      {({ waiting, mine }) => (
        <RequestInbox
          sections={[
            ['collect.rets_waiting', waiting],
            ['collect.rets_mine', mine],
          ]}
          empty="collect.rets_empty"
        >
          {(r) => <ReturnCard key={r.id} r={r} path={collectReturnPath(r.id)} />}
        </RequestInbox>
      )}
    </Page>
  );
}

/**
 * The return is loaded first, and its status then decides whether the paper is wanted.
 */
export function CollectReturnScreen({ id }: { id: number | null }) {
  const { t } = useCollect();
  const query = useReturn(id);
  // Stays false until the return has loaded, so no paper buttons appear before that.
  const isApproved = query.data?.return.status === 'approved';
  // The hook runs on every render with the approval as an argument, since React does not allow a
  // conditional hook call.
  const paper = useReturnPaper(id, isApproved);
  // The return number becomes the title once it is loaded; until then a general title is shown.
  // The line keys join item and batch, which keeps two batches of one item apart.
  return (
    <Page title={query.data?.return.ret_no ?? t('collect.ret_title')} back={COLLECT_RETURNS_PATH} query={query}>
      {({ return: r, ...rights }) => (
        <>
          <ReturnCard r={r}>
            <Hair />
            {r.lines.map(({ item, batch, pieces, value_iqd }) => (
              <KV
                key={`${item}|${batch}`}
                k={`${isolate(item)} · ${isolate(t('collect.ret_pieces_n', { n: fmt(pieces) }))}`}
                v={fmt(value_iqd)}
              />
            ))}
            <RequestNotes of={r} />
          </ReturnCard>
          {isApproved && <PaperActions read={paper} share={shareReturnPaper} print={printReturnPaper} />}
          <Decision kind="returns" id={r.id} rights={rights}>
            {(sheet) => <ApproveSheet {...sheet} kind="returns" id={r.id} status={r.status} />}
          </Decision>
        </>
      )}
    </Page>
  );
}
