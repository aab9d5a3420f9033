import { recordOf, wordsOf } from '@/core/feature/parse';
import { counted } from '@/core/format/figures';
import { run } from '@/core/format/names';
import { reasonText } from '@/features/field/flagReason';

import { type Builders, itemText, type Notice } from './notice';

const repOf = ({ ctx, item }: Notice) => run(wordsOf(recordOf(item.params['rep'])['first_name']), ctx.lang) || null;

/** Where, why and when of a flagged visit. */
function flagMeta({ ctx, text, words, day, say }: Notice): string | null {
  const pharmacy = words('pharmacy');
  const reason = reasonText(ctx, text('rule_code'));
  const what = pharmacy ? say('field.pharmacy_reason', { pharmacy, reason }) : reason;
  return reason && [what, day('business_day')].filter(Boolean).join(' · ');
}

const above0 = (count: number | null) => (count !== null && count > 0 ? count : null);

/** Visits and pharmacies. */
export const fieldNotices: Builders = {
  'field.flag_strong'(notice) {
    const { say } = notice;
    const meta = flagMeta(notice);
    const rep = repOf(notice);
    const title = rep ? say('field.strong_flag_rep', { rep }) : say('field.strong_flag_on_a_visit');
    return itemText('red', 'alert', meta && title, meta);
  },
  'field.flag_needs_you'(notice) {
    const meta = flagMeta(notice);
    return itemText('amber', 'alert', meta && notice.say('field.push_flag_needs_you_title'), meta);
  },
  'field.pharmacy_quiet'(notice) {
    const { ctx, words, count, say } = notice;
    const pharmacy = words('pharmacy');
    const days = count('days');
    if (!pharmacy || days === null) return null;
    const rep = repOf(notice);
    const meta = rep
      ? counted(ctx, 'field.pharmacy_no_order_from_rep', days, { pharmacy, rep })
      : counted(ctx, 'field.pharmacy_no_order_days', days, { pharmacy });
    return itemText('amber', 'receipt', say('field.a_pharmacy_stopped_ordering'), meta);
  },
  'field.daily_summary'({ ctx, count, say }) {
    const parts = [
      counted(ctx, 'field.summary_to_review_count', above0(count('to_review'))),
      counted(ctx, 'field.summary_stopped_count', above0(count('stopped'))),
    ].filter(Boolean);
    return itemText('blue', 'sun', parts.length > 0 && say('field.daily_field_summary'), parts.join(' · '));
  },
};
