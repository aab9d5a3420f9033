/**
 * Holds the team's English texts, and is also the source of the types for their keys.
 */
export const en = {
  'review360.done_toast': 'Your review was saved. Thank you',
  'tasks.chip_open_count_one': '{{count}} open',
  'tasks.chip_open_count_other': '{{count}} open',
  'tasks.chip_to_review_one': '{{count}} to review',
  'tasks.chip_to_review_other': '{{count}} to review',
  'tasks.row_new': 'New task',
  'tasks.title': 'Tasks',
  'tasks.today_give': 'Give a task',
};

/**
 * Merges these keys into the shared catalogue type, so a key added above is known there without a
 * second list.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    team: typeof en;
  }
}
