import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CardRow } from './CardRow';

/** What waits for others to decide, and the own requests. */
export interface WaitingLists {
  readonly waiting: readonly unknown[];
  readonly mine: readonly { readonly status: string }[];
}

const KINDS = {
  returns: {
    title: 'collect.rets_title',
    waiting: 'collect.rets_waiting',
    mine: 'collect.rets_mine_waiting',
    open: ['pending_cm', 'pending_owner'],
  },
  reports: {
    title: 'collect.reps_title',
    waiting: 'collect.reps_waiting',
    mine: 'collect.reps_mine_open',
    open: ['open', 'escalated'],
  },
  discounts: {
    title: 'collect.disc_list_title',
    waiting: 'collect.disc_card_waiting',
    mine: 'collect.disc_card_mine',
    open: ['pending'],
  },
} as const;

interface Props {
  ctx: ViewContext;
  kind: keyof typeof KINDS;
  /** Undefined until it is read. */
  data: WaitingLists | undefined;
  onOpen: () => void;
}

/** How many returns, reports or discounts wait for the user; if none do, how many of the user's own wait. */
export function WaitingCard({ ctx, kind, data, onOpen }: Props) {
  const { title, open, ...texts } = KINDS[kind];
  const waiting = data?.waiting.length ?? 0;
  const mine = data?.mine.filter(({ status }) => open.some((one) => one === status)).length ?? 0;
  const count = waiting || mine;
  if (count === 0) return null;
  const { redInk, primary } = tokens.textColors;
  const line = ctx.t(waiting > 0 ? texts.waiting : texts.mine, { n: isolate(String(count)) });
  return (
    <CardRow label={joinA11y(ctx.t(title), line)} onPress={onOpen}>
      <Text variant="body" weight="semibold" style={{ color: waiting > 0 ? redInk : primary }}>
        {line}
      </Text>
    </CardRow>
  );
}
