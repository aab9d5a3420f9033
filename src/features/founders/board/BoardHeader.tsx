/*
 * Puts a greeting for the time of day, or the tab's title when no name is known, above the weekday
 * and date.
 */
import { recordOf, wordsOf } from '@/core/feature/parse';
import { useBootstrapBody } from '@/core/feature/useBootstrapBody';
import { useHeld } from '@/core/feature/useHeld';
import { useNow } from '@/core/feature/useNow';
import { isolate } from '@/core/format/bidi';
import { formatWeekday } from '@/core/format/dates';
import { baghdadDay } from '@/core/format/days';
import { greetingKey } from '@/core/format/greetingKey';
import { firstName } from '@/core/format/names';

import { longDay } from '../copy/dates';
import { useBoardCopy } from '../copy/useBoardCopy';
import { FoundersHeader } from '../kit/FoundersHeader';

/** Greets by name, also while nothing is loaded yet. */
export function BoardHeader() {
  const { t, lang } = useBoardCopy();
  const now = useNow();
  // recordOf at each level lets a body without an employee end in no name instead of an exception.
  const name = useHeld(wordsOf(recordOf(recordOf(useBootstrapBody())['employee'])['name']));
  const title = name ? t(greetingKey(now), { name: isolate(firstName(name, lang)) }) : t('founders.tab_today');
  // The greeting, the weekday and the day all come from the same now.
  return <FoundersHeader title={title} sub={longDay(lang, formatWeekday(now, lang), baghdadDay(now))} />;
}
