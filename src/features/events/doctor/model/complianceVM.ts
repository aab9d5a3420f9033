/*
 * Turns a month's posting figures into what the compliance screen shows: a total with its bar, and
 * the people split into those who have posted and those who have not. Each person becomes a row
 * first, and the rows are then sorted into the two groups by their `posted` flag.
 */
import { isolateNumber } from '@/core/format/bidi';
import { counted, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { biText } from '../../kit/text';
import type { ComplianceMonth } from '../data/event';
import { eventDay } from './eventWords';

export function complianceVM(ctx: ViewContext, { posted, required, people }: ComplianceMonth) {
  const { t, lang } = ctx;
  const rows = people.map(({ id, name, role, posts, reminded_at: remindedAt }) => {
    // Shown only for somebody without posts; from the first post on, the number of posts takes its
    // place.
    const reminded = remindedAt && t('events.reminded_on', { date: eventDay(ctx, remindedAt) ?? '' });
    return {
      id,
      name: biText(name, lang) ?? '',
      initials: initials(name, lang),
      meta: joined(role && t(`events.role_${role}`), posts > 0 ? counted(ctx, 'events.posts_count', posts) : reminded),
      posted: posts > 0,
    };
  });
  const groups = [
    { title: t('events.compliance_missing'), tone: 'amber', rows: rows.filter((row) => !row.posted) },
    { title: t('events.compliance_posted'), tone: 'green', rows: rows.filter((row) => row.posted) },
  ] as const;
  // The bar is held between empty and full: 12 posts of 10 required give 1, and a month that
  // requires none gives 0 instead of a division by zero. A group without rows is dropped, title
  // and all.
  return {
    figure: isolateNumber(`${posted} / ${required}`),
    label: t('events.compliance_summary', { posted: num(ctx, posted), required: num(ctx, required) }),
    fill: required > 0 ? Math.min(1, posted / required) : 0,
    groups: groups.filter((group) => group.rows.length > 0),
  };
}

export type ComplianceVM = ReturnType<typeof complianceVM>;
