import { z } from 'zod';

import { parserOf } from '@/core/feature/schema';
import { lenientList } from '@/core/feature/schema';
import { withQuery } from '@/core/net/paths';

import { useCollectRead } from './cachedRead';
import { code, figure, figureOrZero, mainList, maybeFigure, maybeText, MINUTE, textOrEmpty } from './members';

const PaidAnswer = z.object({
  from: code,
  to: code,
  salesman_no: maybeFigure,
  people: lenientList(z.object({ salesman_no: figure, name: textOrEmpty })),
  lines: mainList(
    z.object({
      at: textOrEmpty,
      no: textOrEmpty,
      pay_no: textOrEmpty,
      discount_iqd: figureOrZero,
      note: maybeText,
      source: maybeText,
      type: maybeFigure,
      year: textOrEmpty,
      inv_date: maybeText,
      inv_amount_iqd: figureOrZero,
      amount_iqd: figureOrZero,
      remaining_iqd: figureOrZero,
      salesman_no: figureOrZero,
      cust_acc: textOrEmpty,
      name: textOrEmpty,
    }),
  ),
});
export type PaidData = z.output<typeof PaidAnswer>;

const Proposal = z.object({ cust_acc: code, name: textOrEmpty, by: textOrEmpty, reason: textOrEmpty });
export type BlacklistProposal = z.output<typeof Proposal>;

const member = { salesman_no: figure, name: textOrEmpty };
export const parsePaid = parserOf(PaidAnswer);
const parseCollected = parserOf(z.object({ members: lenientList(z.object({ ...member, alpha_paid_iqd: figure })) }));
const parseTeam = parserOf(
  z.object({
    members: mainList(z.object({ ...member, open_iqd: figure, overdue_iqd: figure, accounts: figureOrZero })),
    blacklist: lenientList(Proposal),
  }),
);

export const useCollectTeam = () => useCollectRead(['team'], '/collect/team', { parse: parseTeam });

export const useTeamCollected = (from: string, to: string) =>
  useCollectRead(['team-collected', from, to], withQuery('/collect/team/collected', { from, to }), {
    parse: parseCollected,
    staleTime: MINUTE,
  });

export const usePaidStatement = (from: string, to: string, s: number | null) =>
  useCollectRead(['paid', from, to, s], withQuery('/collect/paid', { from, to, s }), {
    parse: parsePaid,
    staleTime: MINUTE,
  });
