import { z } from 'zod';

import { parserOf } from '@/core/feature/schema';
import { lenientList } from '@/core/feature/schema';
import { withQuery } from '@/core/net/paths';

import { SoldLine } from './accountReads';
import { useCollectRead } from './cachedRead';
import {
  code,
  figure,
  flag,
  figureOrZero,
  mainList,
  maybeFigure,
  maybeText,
  MINUTE,
  pathWith,
  textOrEmpty,
} from './members';

const request = {
  id: figure,
  status: textOrEmpty,
  customer: maybeText,
  cust_acc: textOrEmpty,
  by: textOrEmpty,
  at: textOrEmpty,
  note: maybeText,
  decided_by: maybeText,
  decided_at: maybeText,
  owner_note: maybeText,
};
const ofInvoice = { inv_no: textOrEmpty, inv_date: textOrEmpty, cm: textOrEmpty };
const returnedLines = lenientList(
  z.object({ item: textOrEmpty, batch: maybeText, pieces: figureOrZero, value_iqd: figureOrZero }),
);

const ReturnSchema = z.object({
  ...request,
  ...ofInvoice,
  ret_no: textOrEmpty,
  value_iqd: figureOrZero,
  pieces: figureOrZero,
  alpha: maybeText,
  lines: returnedLines,
});
export type ReturnRequest = z.output<typeof ReturnSchema>;

const ReportSchema = z.object({
  ...request,
  ...ofInvoice,
  remaining_iqd: figureOrZero,
  reason: textOrEmpty,
  new_date: maybeText,
  end_date: maybeText,
  lat: maybeFigure,
  lng: maybeFigure,
});
export type CustomerReport = z.output<typeof ReportSchema>;

const DiscountSchema = z.object({
  ...request,
  owed_iqd: figureOrZero,
  paying_iqd: figureOrZero,
  current_pct: figureOrZero,
  wanted_pct: figureOrZero,
  approved_pct: maybeFigure,
  discount_iqd: figureOrZero,
  remaining_after_iqd: figureOrZero,
});
export type DiscountRequest = z.output<typeof DiscountSchema>;

const FormLine = SoldLine.extend({ returned: figureOrZero, available: figureOrZero });
export type ReturnLine = z.output<typeof FormLine>;
const FormAnswer = z.object({
  invoice: z.object({ key: code, no: textOrEmpty, date: textOrEmpty, name: textOrEmpty }),
  lines: mainList(FormLine),
});
export type ReturnFormData = z.output<typeof FormAnswer>;

const HistoryAnswer = z.object({
  customer: maybeText,
  total_iqd: figure,
  total_pieces: figure,
  expected_credit_iqd: figureOrZero,
  accounts: lenientList(code),
  returns: mainList(
    z.object({
      id: maybeFigure,
      source: textOrEmpty,
      ref: textOrEmpty,
      date: textOrEmpty,
      value_iqd: figureOrZero,
      pieces: figureOrZero,
      status: textOrEmpty,
      lines: returnedLines,
    }),
  ),
  by_item: lenientList(
    z.object({ item_no: code, item: maybeText, pieces: figureOrZero, value_iqd: figureOrZero, last_date: maybeText }),
  ),
});
export type ReturnsHistory = z.output<typeof HistoryAnswer>;

const Client = z.object({ cust_acc: code, name: textOrEmpty, open_iqd: maybeFigure });
export type DiscountClient = z.output<typeof Client>;

const signed = { approver: maybeText, signature: maybeText };
const ReturnPaperAnswer = z.object({ return: ReturnSchema, ...signed });
export type ReturnPaper = z.output<typeof ReturnPaperAnswer>;

const rights = { can_decide: flag, can_withdraw: flag };
const inboxOf = <Request extends z.ZodType>(one: Request) =>
  parserOf(z.object({ waiting: lenientList(one), mine: lenientList(one), decided: lenientList(one) }));

const [parseReturns, parseReports, parseDiscounts] = [
  inboxOf(ReturnSchema),
  inboxOf(ReportSchema),
  inboxOf(DiscountSchema),
];
const parseReturn = parserOf(z.object({ return: ReturnSchema, ...rights }));
const parseReport = parserOf(z.object({ report: ReportSchema, ...rights }));
const parseDiscount = parserOf(z.object({ discount: DiscountSchema, ...rights }));
const parseReturnPaper = parserOf(ReturnPaperAnswer);
const parseDiscountPaper = parserOf(z.object({ discount: DiscountSchema, ...signed }));
const parseForm = parserOf(FormAnswer);
const parseHistory = parserOf(HistoryAnswer);
const parseClients = parserOf(z.object({ clients: mainList(Client) }));

const [RETURNS, REPORTS, DISCOUNTS] = ['/collect/returns', '/collect/reports', '/collect/discounts'];
const BRIEFLY = MINUTE / 2;

export const useReturnsInbox = () => useCollectRead(['returns'], RETURNS, { parse: parseReturns, staleTime: MINUTE });
export const useReportsInbox = () => useCollectRead(['reports'], REPORTS, { parse: parseReports, staleTime: MINUTE });
export const useDiscounts = () =>
  useCollectRead(['discounts'], DISCOUNTS, { parse: parseDiscounts, staleTime: BRIEFLY });

export const useReturn = (id: number | null) =>
  useCollectRead(['return', id], pathWith(RETURNS, id), { parse: parseReturn, staleTime: BRIEFLY });
export const useReport = (id: number | null) =>
  useCollectRead(['report', id], pathWith(REPORTS, id), { parse: parseReport, staleTime: BRIEFLY });
export const useDiscount = (id: number | null) =>
  useCollectRead(['discount', id], pathWith(DISCOUNTS, id), { parse: parseDiscount, staleTime: BRIEFLY });

export const useReturnPaper = (id: number | null, enabled = true) =>
  useCollectRead(['return-paper', id], pathWith(RETURNS, id, 'paper'), { parse: parseReturnPaper, enabled });
export const useDiscountPaper = (id: number | null, enabled: boolean) =>
  useCollectRead(['discount-paper', id], pathWith(DISCOUNTS, id, 'paper'), {
    parse: parseDiscountPaper,
    enabled,
    staleTime: MINUTE,
  });

export const useReturnForm = (key: string) =>
  useCollectRead(['return-form', key], pathWith(`${RETURNS}/form`, key), { parse: parseForm, staleTime: 0 });

export const useDiscountClients = (q: string) =>
  useCollectRead(['discount-clients', q], withQuery(`${DISCOUNTS}/clients`, { q: q || null }), { parse: parseClients });

export function useReturnsHistory({ acc, client }: { acc?: string; client?: string }) {
  const path = acc || client ? withQuery('/collect/returns-history', acc ? { acc } : { client }) : null;
  return useCollectRead(['returns-history'], path, { parse: parseHistory, staleTime: 10 * MINUTE });
}
