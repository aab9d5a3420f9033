import { lookUp } from '@/core/feature/lookUp';
import { baghdadDay, clock, dateRange } from '@/core/format/days';
import type { TextKey } from '@/core/lang/i18n';
import { decidedText } from '@/features/events/decidedText';

import { type Builder, type Builders, itemText, type Notice } from './notice';

const POSTS: Readonly<Record<string, TextKey>> = {
  announcement: 'inbox.news_announcement',
  meeting: 'inbox.news_meeting',
  reminder: 'inbox.news_reminder',
};
/** How long before the event the reminder comes. */
const SLOTS: Readonly<Record<string, TextKey>> = { day_before: 'inbox.news_tomorrow', soon: 'inbox.news_soon' };

/** When a meeting takes place. */
function eventTime({ ctx, text, say }: Notice): string | null {
  const at = text('starts_at');
  const day = dateRange(ctx.t, baghdadDay(at));
  return day ? say('inbox.day_and_time', { day, time: clock(at) }) : null;
}

const news =
  (keyOf: (notice: Notice) => TextKey | undefined, isCancelled = false): Builder =>
  (notice) => {
    const { text, words, say } = notice;
    const key = keyOf(notice);
    const title = words('title');
    const isEvent = text('news_kind') !== 'announcement';
    const tone = isCancelled ? 'red' : isEvent ? 'blue' : 'stone';
    const meta = isEvent ? eventTime(notice) : null;
    return itemText(tone, isEvent ? 'cal' : 'mega', key && title ? say(key, { title }) : null, meta);
  };

const eventNotice =
  (key: TextKey): Builder =>
  ({ own, say }) => {
    const title = own();
    return itemText('blue', 'cal', title && say(key), title);
  };

/** Company news, doctor events and activity reports. */
export const newsNotices: Builders = {
  'news.*': news(({ text }) => lookUp(POSTS, text('news_kind'))),
  'news.reminder': news(({ text }) =>
    text('news_kind') === 'announcement' ? undefined : (lookUp(SLOTS, text('slot')) ?? 'inbox.news_reminder'),
  ),
  'news.cancelled': news(() => 'inbox.news_cancelled', true),
  'event.published': eventNotice('events.push_published_title'),
  'event.reminder': eventNotice('events.push_reminder_title'),
  'event.full'({ own, say }) {
    const title = own();
    return itemText(
      'amber',
      'cal',
      title && say('events.push_full_title'),
      title && say('events.push_full_body', { title }),
    );
  },
  'event.activity_due'({ month, say }) {
    const name = month();
    const title = name && say('events.push_activity_due_title', { month: name });
    return itemText('amber', 'cal', title, say('events.push_activity_due_body_post', { month: name }));
  },
  'activity.decided'({ ctx, text }) {
    const decided = decidedText(ctx, { status: text('status'), reason: text('reason') });
    if (!decided) return null;
    const { title, body, approved } = decided;
    return approved ? itemText('green', 'check', title, body) : itemText('red', 'cross', title, body);
  },
};
