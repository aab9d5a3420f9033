import { z } from 'zod';

import type { Span } from '@/core/feature/isStillOf';
import { parserOf } from '@/core/feature/schema';
import { lenientList } from '@/core/feature/schema';
import { withQuery } from '@/core/net/paths';

import { useCollectRead } from './cachedRead';
import { code, figure, flag, figureOrZero, mainList, maybeFigure, maybeText, MINUTE, textOrEmpty } from './members';

const Attention = z.object({
  kind: code,
  name: maybeText,
  cust_acc: maybeText,
  inv_key: maybeText,
  no: textOrEmpty,
  count: figureOrZero,
  days_left: figureOrZero,
  amount_iqd: maybeFigure,
  /** That the member is there at all, also as null, makes the item a reminder. */
  note: z.string().nullable().optional(),
});
export type AttentionItem = z.output<typeof Attention>;

const HomeAnswer = z.object({
  as_of: maybeText,
  open_iqd: figure,
  overdue_iqd: figure,
  collected_today_iqd: figure,
  collected_month_iqd: figure,
  days: lenientList(z.object({ date: code, collected_iqd: figureOrZero })),
  attention: lenientList(Attention),
  /** The phone's own mark: a payment could not be added, so no later one is, until the server's figures come. */
  is_behind: flag,
});
export type HomeData = z.output<typeof HomeAnswer>;

const Expiring = z.object({
  key: code,
  name: maybeText,
  cust_acc: textOrEmpty,
  no: textOrEmpty,
  lines: figureOrZero,
  soonest: textOrEmpty,
  end_date: textOrEmpty,
  days_left: figureOrZero,
  remaining_iqd: figure,
  level: code,
  vendaro_qty: figureOrZero,
});
export type ExpiryInvoice = z.output<typeof Expiring>;

const DayEvent = z.object({
  day: code,
  kind: code,
  name: textOrEmpty,
  cust_acc: maybeText,
  inv_key: maybeText,
  amount_iqd: maybeFigure,
  note: maybeText,
});
export type CalendarEvent = z.output<typeof DayEvent>;

const Batch = z.object({
  batch: code,
  expiry: maybeText,
  pieces: maybeFigure,
  status: textOrEmpty,
  band: maybeText,
  near_expiry: flag,
});
export type StockBatch = z.output<typeof Batch>;
const Product = z.object({
  item_no: code,
  name: textOrEmpty,
  brand: maybeText,
  nearest_expiry: maybeText,
  pieces: maybeFigure,
  pieces_all: maybeFigure,
  level: textOrEmpty,
  batches: lenientList(Batch),
});
export type StockItem = z.output<typeof Product>;
const StockAnswer = z.object({
  as_of: maybeText,
  brands: lenientList(z.object({ id: code, name: code })),
  items: mainList(Product),
});
export type CollectStock = z.output<typeof StockAnswer>;

export const parseHome = parserOf(HomeAnswer);
const parseExpiry = parserOf(z.object({ as_of: maybeText, invoices: mainList(Expiring) }));
const parseCalendar = parserOf(z.object({ events: mainList(DayEvent) }));
const parseStock = parserOf(StockAnswer);
const parseWholesalers = parserOf(
  z.object({
    as_of: maybeText,
    wholesalers: mainList(z.object({ name: code, items: lenientList(z.object({ name: code, pieces: figure })) })),
  }),
);
const parseVisits = parserOf(
  z.object({
    visits: mainList(
      z.object({
        id: code,
        cust_acc: code,
        name: textOrEmpty,
        at: code,
        outcome: textOrEmpty,
        received_iqd: figureOrZero,
      }),
    ),
  }),
);

/** `of`: for whoever shows it as today's, or this month's. */
export const useCollectHome = (of?: Span) => useCollectRead(['home'], '/collect/home', { parse: parseHome, of });

export const useCollectExpiry = () =>
  useCollectRead(['expiry'], '/collect/expiry', { parse: parseExpiry, staleTime: 10 * MINUTE });

export const useCollectCalendar = (month: string) =>
  useCollectRead(['calendar', month], withQuery('/collect/calendar', { month }), { parse: parseCalendar, dim: true });

export const useCollectStock = (brand: string | null) =>
  useCollectRead(['stock', brand], withQuery('/collect/stock', { brand }), {
    parse: parseStock,
    staleTime: 30 * MINUTE,
  });

export const useWholesalerStock = () =>
  useCollectRead(['wholesalers'], '/collect/wholesaler-stock', { parse: parseWholesalers, staleTime: 30 * MINUTE });

export const useMyVisits = (day: string) =>
  useCollectRead(['my-visits', day], withQuery('/collect/my-visits', { day }), {
    parse: parseVisits,
    staleTime: MINUTE,
  });
