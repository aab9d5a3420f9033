import { dayOf, type JsonRecord, numberOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { monthKey } from '@/core/format/calendarKeys';
import { dateRange } from '@/core/format/days';
import { pick, run } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import type { IconName } from '@/ui/icon/glyphs';

import type { InboxItem } from '../data/inboxItems';

export type RowTone = 'amber' | 'red' | 'green' | 'blue' | 'stone';

/** A notification in words, with a colour and an icon. */
export interface ItemText {
  readonly title: string;
  readonly meta: string | null;
  readonly tone: RowTone;
  readonly tile: IconName;
}

/** The words that came with a notification. Those about pay stay behind the lock of the payslips. */
export function ownText({ lang }: Pick<ViewContext, 'lang'>, { params }: InboxItem): string | null {
  if (params['payroll_sensitive']) return null;
  const words = wordsOf(params['title']) ?? wordsOf(params['text']) ?? wordsOf(params['body']);
  return isolateText(pick(words, lang)) || null;
}

const MONTH = /^(0?[1-9]|1[0-2])$/;

function monthNumber({ month, period }: JsonRecord): number | null {
  const named = periodParts(trimmedOf(month))?.month ?? (MONTH.test(String(month)) ? Number(month) : null);
  return named ?? periodParts(trimmedOf(period))?.month ?? null;
}

/** Readers of what a notification carries. Each gives null when that is missing. */
export function readNotice(ctx: ViewContext, item: InboxItem) {
  const { params } = item;
  return {
    text: (name: string) => trimmedOf(params[name]),
    /** A name or a title, ready to stand in a sentence. */
    words: (name: string) => run(wordsOf(params[name]), ctx.lang) || null,
    count: (name: string) => numberOf(params[name]),
    day(name: string): string | null {
      const day = dayOf(trimmedOf(params[name])?.slice(0, 10));
      return day && dateRange(ctx.t, day);
    },
    month(): string | null {
      const month = monthNumber(params);
      return month === null ? null : tx(ctx, monthKey(month));
    },
    own: () => ownText(ctx, item),
    say: (key: TextKey, values?: JsonRecord) => tx(ctx, key, values),
  };
}

export interface Notice extends ReturnType<typeof readNotice> {
  readonly ctx: ViewContext;
  readonly item: InboxItem;
  /** The employee can set targets in the app. */
  readonly targetsV2: boolean;
}

export type Builder = (notice: Notice) => ItemText | null;
/** By kind; `news.*` stands for all kinds of a word that are not listed. */
export type Builders = Readonly<Record<string, Builder>>;

/** Null without a title: the row then says what any notification can say. */
export const itemText = (
  tone: RowTone,
  tile: IconName,
  title: string | null | false,
  meta: string | null = null,
): ItemText | null => (title ? { title, meta, tone, tile } : null);
