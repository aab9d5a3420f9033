import { listOf, recordOf, trimmedOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { joinNames } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import type { CallAnswer } from '@/ui/read/team/CallAnswers';

type Word = 'shelf' | 'ordered' | 'rx' | 'used' | 'sold' | 'trained' | 'inStock' | 'runningOut' | 'note';

/** What the call's form has left in a visit's metadata. A question that was not answered has no line. */
export function callAnswerLines(ctx: ViewContext, metadata: unknown): CallAnswer[] {
  const answers = recordOf(metadata);
  const [pharmacy, beauty, store] = [
    recordOf(answers['pharmacy']),
    recordOf(answers['beauty']),
    recordOf(answers['warehouse']),
  ];
  const names = (value: unknown) => joinNames(listOf(value, trimmedOf).map(isolate), ctx.lang);
  const line = (key: string, word: Word, value: string | null, yes: boolean | null = null) =>
    value ? [{ key, label: ctx.t(`callAnswers.${word}`), value, yes }] : [];
  const list = (key: string, word: Word, items: unknown, none?: unknown) =>
    line(key, word, names(items) || (none === true ? ctx.t('callAnswers.none') : null));
  function yesNo(key: string, word: Word, answer: unknown, who?: unknown) {
    if (typeof answer !== 'boolean') return [];
    const yes = [ctx.t('callAnswers.yes'), names(who)].filter(Boolean).join(' — ');
    return line(key, word, answer ? yes : ctx.t('callAnswers.no'), answer);
  }
  return [
    list('p_stock', 'shelf', pharmacy['stock'], pharmacy['stock_none']),
    yesNo('p_ordered', 'ordered', pharmacy['ordered']),
    yesNo('p_rx', 'rx', pharmacy['rx_from_doctors'], pharmacy['rx_doctor_names']),
    list('b_used', 'used', beauty['used'], beauty['used_none']),
    list('b_sold', 'sold', beauty['sold'], beauty['sold_none']),
    yesNo('b_trained', 'trained', beauty['staff_trained']),
    yesNo('b_ordered', 'ordered', beauty['ordered']),
    list('w_stock', 'inStock', store['stock'], store['stock_none']),
    list('w_out', 'runningOut', store['running_out']),
    yesNo('w_ordered', 'ordered', store['ordered']),
    line('note', 'note', trimmedOf(answers['note'])),
  ].flat();
}
