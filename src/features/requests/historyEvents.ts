import { lookUp } from '@/core/feature/lookUp';
import { type JsonRecord, textOf, wordsOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { serverText, tx, type ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { TimelineEvent } from '@/ui/list/Timeline';

const PAY_KEY: Readonly<Record<string, TextKey | undefined>> = {
  rules: 'owner.pay_rules',
  all_paid: 'owner.pay_all_paid',
  all_unpaid: 'owner.pay_all_unpaid',
  beyond_paid: 'owner.pay_beyond_paid_history',
};

const STEPS: ReadonlySet<unknown> = new Set(['manager', 'owner', 'hr']);

function eventOf(ctx: ViewContext, entry: JsonRecord): TimelineEvent | null {
  const { step, decision, at, payChoice, documentNo, note } = entry;
  const isApproval = decision === 'approve';
  const name = run(wordsOf(entry['by']), ctx.lang);
  const stepText = STEPS.has(step) ? serverText(ctx, `owner.step_${String(step)}`) : null;
  const decided = name && tx(ctx, isApproval ? 'owner.approved_by_name' : 'owner.declined_by_name', { name });
  if (!stepText || !decided) return null;
  const signed = entry['stamped'] ? 'owner.signed_and_stamped' : entry['signed'] ? 'owner.signed' : null;
  const payKey = lookUp(PAY_KEY, payChoice);
  const no = textOf(documentNo);
  return {
    title: `${stepText} · ${decided}`,
    meta: joined(
      dateTime(ctx, textOf(at)),
      entry['onBehalf'] === true ? tx(ctx, 'owner.on_behalf') : null,
      signed && tx(ctx, signed),
      payKey && tx(ctx, payKey),
      no && tx(ctx, 'owner.document_no', { no: isolate(no) }),
      entry['replaced'] === true ? tx(ctx, 'owner.replaced') : null,
    ),
    state: isApproval ? 'done' : 'declined',
    reason: textOf(note),
  };
}

/** What was decided on a request, and how it was signed. */
export const historyEvents = (ctx: ViewContext, history: readonly JsonRecord[]): readonly TimelineEvent[] =>
  history.flatMap((entry) => eventOf(ctx, entry) ?? []);
