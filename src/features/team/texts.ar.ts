/*
 * Holds the team's Arabic texts under the same key stems as the English ones.
 */
import type { Texts } from '@/core/lang/i18n';

/**
 * Arabic has six plural categories, from zero to other, so each counted text stands six times here
 * against two in English. The wording is the same in all six, and a change to one belongs in the
 * others.
 */
export const ar: Texts = {
  'review360.done_toast': 'انحفظ تقييمك، شكراً',
  'tasks.chip_open_count_few': 'مفتوحة {{count}}',
  'tasks.chip_open_count_many': 'مفتوحة {{count}}',
  'tasks.chip_open_count_one': 'مفتوحة {{count}}',
  'tasks.chip_open_count_other': 'مفتوحة {{count}}',
  'tasks.chip_open_count_two': 'مفتوحة {{count}}',
  'tasks.chip_open_count_zero': 'مفتوحة {{count}}',
  'tasks.chip_to_review_few': 'للمراجعة {{count}}',
  'tasks.chip_to_review_many': 'للمراجعة {{count}}',
  'tasks.chip_to_review_one': 'للمراجعة {{count}}',
  'tasks.chip_to_review_other': 'للمراجعة {{count}}',
  'tasks.chip_to_review_two': 'للمراجعة {{count}}',
  'tasks.chip_to_review_zero': 'للمراجعة {{count}}',
  'tasks.row_new': 'مهمة جديدة',
  'tasks.title': 'المهام',
  'tasks.today_give': 'أعطِ مهمة',
};
