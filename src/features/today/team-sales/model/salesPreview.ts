/*
 * Decides what the sales card shows: figures, loading, a failure with a retry, or nothing.
 * `salesPreviewVM` settles the side first, then prefers that side's span read over its month, and
 * hands the body to the matching card builder. The figures are joined with the title, tabs and
 * link common to all states. Where no figures come out, the state of the read, and for the
 * channel's month the bootstrap too, decide between the other outcomes.
 */
import type { ReadState } from '@/core/feature/usePathRead';
import { baghdadParts } from '@/core/format/dates';
import { monthName, periodMonth } from '@/core/format/days';
import { millionsText } from '@/core/format/figures';
import type { Money } from '@/core/format/money';
import type { ViewContext } from '@/core/format/viewContext';
import { type ActionList, actionListVM } from '@/features/sales/actionList';
import type { BiSource } from '@/features/sales/biStore';
import { defaultPeriod, fromSeg } from '@/features/sales/period';
import { periodTitle } from '@/features/sales/periodLabels';

import type { TeamStatus } from '../../model/performance';
import type { TodayLinks } from '../../model/todayLinks';
import type { ChannelBody, ErpBody } from '../data/bodies';
import type { Span } from '../data/useSalesPreview';
import { channelMonthCard, channelSpanCard } from './channelCards';
import { erpMonthCard, erpSpanCard } from './erpCards';
import { type Figures, inDinars } from './previewParts';

export type Side = BiSource;

export interface Tab<Key extends string = string> {
  readonly key: Key;
  readonly label: string;
  readonly selected: boolean;
}

export type Read<Body> = Pick<ReadState<Body>, 'status' | 'data' | 'stale' | 'receivedAt' | 'refreshing'>;

export interface SalesPreviewInput {
  /** The team's month, as the bootstrap has it. */
  readonly boot: TeamStatus | null;
  /** It should have had one. */
  readonly bootFailed: boolean;
  /**
   * Tabs appear only when both are true; a picked side counts only if it is served.
   */
  readonly served: Readonly<Record<Side, boolean>>;
  /** Null until one is picked. */
  readonly side: Side | null;
  readonly vendaro: Read<ChannelBody> | null;
  readonly alpha: Read<ErpBody> | null;
  /**
   * Once the active side's span read is not null, the card is about the span and the month's
   * figures are not used.
   */
  readonly vendaroSpan: Read<ChannelBody> | null;
  readonly alphaSpan: Read<ErpBody> | null;
  readonly links: Pick<TodayLinks, Side>;
  readonly span?: Span;
  /** The ERP shows the products of an action list only. */
  readonly actionScope?: boolean;
}

interface Common {
  readonly side: Side;
  readonly title: string;
  readonly tabs: readonly Tab<Side>[] | null;
  readonly spans: readonly Tab<Span>[] | null;
}

interface Action {
  readonly label: string;
  readonly target: string;
}

export type PreviewCard = Common &
  Figures & {
    readonly kind: 'preview';
    readonly actions: readonly Action[];
    readonly refreshing: boolean;
    readonly actionList?: ActionList;
  };
export type FailedPreview = Common & {
  readonly kind: 'failed';
  readonly body: string;
  readonly retry: string;
  readonly open: Action | null;
};
/**
 * `kind` tells the three apart; the members of `Common` can be read without checking it.
 */
export type SalesPreview = PreviewCard | FailedPreview | (Common & { readonly kind: 'loading' });

/**
 * The order is that of the tabs, and also the order of preference when no served side is picked.
 */
const SIDES = ['vendaro', 'alpha'] as const;
const SPANS = ['quarter', 'year'] as const;
const SIDE_TEXT = {
  vendaro: { tab: 'today.vendaro', open: 'today.open_vendaro' },
  alpha: { tab: 'today.alpha', open: 'today.open_alpha' },
} as const;

/**
 * With neither side served it still returns `vendaro`, so callers need no null case.
 */
const activeSide = ({ served, side }: SalesPreviewInput): Side =>
  side && served[side] ? side : (SIDES.find((each) => served[each]) ?? 'vendaro');

const tabsOf = ({ t }: ViewContext, served: SalesPreviewInput['served'], side: Side) =>
  served.vendaro && served.alpha
    ? SIDES.map((key) => ({ key, label: t(SIDE_TEXT[key].tab), selected: key === side }))
    : null;

/**
 * The text key is built from the span's name, so a new entry in `SPANS` needs a text of the same
 * ending.
 */
const spansOf = ({ t }: ViewContext, span: Span) =>
  SPANS.map((key) => ({ key, label: t(`sales.bi_seg_${key}`), selected: key === span }));

/**
 * A read that does not exist is not pending, so it leads to a failure or to no card, not to
 * endless loading.
 */
const pending = (read: Read<unknown> | null): boolean =>
  read !== null && (read.refreshing || read.status === 'loading');

function failedBody(ctx: ViewContext, net: Money | null | undefined, receivedAt: string | null | undefined): string {
  const amount = millionsText(ctx, net);
  const at = receivedAt ? baghdadParts(Date.parse(receivedAt)) : null;
  // The sentence needs both the amount and its day; lacking either, it says that no figures are
  // kept.
  if (!amount || !at) return ctx.t('today.sales_failed_body_nocache');
  return ctx.t('today.sales_failed_body', {
    amount: ctx.t('today.amount_m_iqd', { amount }),
    day: at.day,
    month: monthName(ctx.t, at.month),
  });
}

function actionListOf(ctx: ViewContext, body: ErpBody | null): ActionList | null {
  // A brand without a name gets empty texts in both languages, so the list has a name object for
  // each.
  const brands = (body?.brands ?? []).map(({ brand_id, name }) => ({ id: brand_id, name: name ?? { ar: '', en: '' } }));
  return actionListVM(
    { ...ctx, has: () => true },
    { on: true, scopes: body?.alpha_scopes ?? [], multi: brands.length > 1, brands },
  );
}

/** The sales card of a country manager's day. Null: it has nothing to show, and nothing has failed. */
export function salesPreviewVM(ctx: ViewContext, input: SalesPreviewInput): SalesPreview | null {
  const { boot, links, span = 'quarter' } = input;
  const side = activeSide(input);
  const isErp = side === 'alpha';
  const [month, ofSpan] = isErp ? [input.alpha, input.alphaSpan] : [input.vendaro, input.vendaroSpan];
  // Supplies the refreshing flag and the day in the failure text, so both follow the read on show.
  const read = ofSpan ?? month;
  const period = fromSeg(span, defaultPeriod(ctx.now), ctx.now);
  const title = ofSpan
    ? periodTitle(ctx, period)
    : ctx.t('today.cm_sales_title', { month: periodMonth(ctx.t, boot?.period, ctx.now) });
  const common = {
    side,
    title,
    tabs: tabsOf(ctx, input.served, side),
    spans: ofSpan && spansOf(ctx, span),
  };
  const link = links[side];
  const open = link ? { label: ctx.t(SIDE_TEXT[side].open), target: link } : null;

  // The figures are spread after `common`, so their title replaces the common one. `actionList` is
  // left out altogether when there is none.
  function cardOf(figures: Figures | null): PreviewCard | null {
    if (!figures) return null;
    const actionList =
      isErp && input.actionScope ? actionListOf(ctx, (input.alphaSpan ?? input.alpha)?.data ?? null) : null;
    return {
      ...common,
      ...figures,
      kind: 'preview',
      actions: open ? [open] : [],
      refreshing: read?.refreshing ?? false,
      ...(actionList && { actionList }),
    };
  }
  const loading = { ...common, kind: 'loading' } as const;
  // Its own title stands in for the month's or span's, while the tabs stay, so another side or
  // span can still be picked.
  const failed = (net: Money | null | undefined): SalesPreview => ({
    ...common,
    kind: 'failed',
    title: ctx.t('today.sales_failed_title'),
    body: failedBody(ctx, net, read?.receivedAt),
    retry: ctx.t('today.try_again'),
    open,
  });

  // Order matters here. A fresh card wins even while it refreshes; a stale one gives way to
  // loading if an answer is on its way, and is shown only when none is. A failure comes last, when
  // there is no card at all.
  if (ofSpan) {
    const card = cardOf(
      isErp
        ? erpSpanCard(ctx, { period, title, link, body: input.alphaSpan?.data })
        : channelSpanCard(ctx, { period, title, link, body: input.vendaroSpan?.data }),
    );
    if (card && !ofSpan.stale) return card;
    if (pending(ofSpan)) return loading;
    return card ?? failed(isErp ? input.alphaSpan?.data?.totals?.sales : input.vendaroSpan?.data?.vendaro?.net);
  }
  if (isErp) {
    const body = input.alpha?.data;
    // The pace is taken from the channel's read although the card is the ERP's, for use where the
    // bootstrap has none.
    const card = cardOf(erpMonthCard(ctx, { boot, body, pace: input.vendaro?.data?.expected_pct, link }));
    // Unlike the channel's month below, this side does not end in null: without a card it is
    // loading or failed.
    return card ?? (pending(input.alpha) ? loading : failed(body?.totals?.sales));
  }
  const body = input.vendaro?.data;
  // The bootstrap's dinars are enough by themselves. Without them a stale channel answer must not
  // pass for the current month, so no card is built from it.
  const isKnown = inDinars(boot?.net) !== null || !input.vendaro?.stale;
  const card = isKnown ? cardOf(channelMonthCard(ctx, { boot, body, link })) : null;
  // Having no figures is a failure only if the bootstrap should have brought them; otherwise the
  // null card goes back and nothing is shown.
  if (card || !input.bootFailed) return card;
  return pending(input.vendaro) ? loading : failed(body?.vendaro?.net);
}
