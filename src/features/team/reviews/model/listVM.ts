import { dateRange, isRealDate } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { REVIEW360_IDEA_PATH, reviewFormPath } from '../../links';
import { GROUP_ORDER, type ReviewList, type ReviewListItem } from '../data/parseReviews';

type Items = readonly ReviewListItem[];

const groupedItems = (items: Items) =>
  GROUP_ORDER.map((group) => ({ group, items: items.filter((item) => item.group === group) })).filter(
    (each) => each.items.length > 0,
  );

const progress = (items: Items) => ({
  done: items.filter(({ status }) => status === 'done').length,
  total: items.length,
});

const nextItem = (items: Items): ReviewListItem | null =>
  groupedItems(items)
    .flatMap((group) => group.items)
    .find(({ status }) => status !== 'done') ?? null;

/** The next form; after the last one the idea. */
export function cta({ items, idea_done: isIdeaDone }: ReviewList) {
  const item = nextItem(items);
  if (item) return { kind: 'form', target: reviewFormPath(item.assignment_id) } as const;
  return items.length > 0 && !isIdeaDone ? ({ kind: 'idea', target: REVIEW360_IDEA_PATH } as const) : null;
}

const rowState = ({ status }: ReviewListItem, isStarted: boolean) =>
  status === 'done' ? 'done' : isStarted ? 'started' : 'new';
const TONES = { done: 'green', started: 'amber', new: 'stone' } as const;

export function listVM({ t, lang }: ViewContext, list: ReviewList, isStarted: (formId: string) => boolean) {
  const next = cta(list);
  const closes = list.closes_on?.slice(0, 10);
  const count = progress(list.items);
  return {
    ...count,
    progress: t('review360.progress', count),
    meta: joined(
      isRealDate(closes) && t('review360.closes_on', { date: dateRange(t, closes) }),
      list.is_test && t('review360.test_cycle'),
    ),
    ideaDone: list.idea_done ? t('review360.idea_sent') : null,
    next: next && { label: t(`review360.cta_${next.kind}`), target: next.target },
    groups: groupedItems(list.items).map(({ group, items }) => ({
      key: group,
      title: t(`review360.list_${group}`),
      rows: items.map((item) => {
        const state = rowState(item, isStarted(item.assignment_id));
        return {
          target: reviewFormPath(item.assignment_id),
          name: run(item.person.name, lang),
          initials: initials(item.person.name, lang),
          meta: pick(item.role_title, lang),
          pill: { tone: TONES[state], label: t(`review360.state_${state}`) },
        };
      }),
    })),
  };
}
