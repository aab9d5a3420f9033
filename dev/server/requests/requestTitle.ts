/*
 * Gives a request its title in both languages: its own if it has one, otherwise the name of its
 * leave type, or undefined when neither is known.
 */
import type { Words } from '../people';
import type { Request } from './request';

const LEAVE: Readonly<Record<string, Words>> = {
  annual: { ar: 'إجازة سنوية', en: 'Annual leave' },
  long: { ar: 'إجازة طويلة', en: 'Long leave' },
  work_leave: { ar: 'إجازة عمل', en: 'Work leave' },
  unpaid: { ar: 'إجازة بدون راتب', en: 'Unpaid leave' },
  sick: { ar: 'إجازة مرضية', en: 'Sick leave' },
};

export const titleOf = ({ title, detail }: Pick<Request, 'title' | 'detail'>): Words | undefined =>
  title ?? LEAVE[String(detail['leave_type'])];
