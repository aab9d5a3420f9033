import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'common.main_navigation': 'Main sections',
  'common.tab_inbox_unread_a11y_one': 'Inbox, {{count}} new',
  'common.tab_inbox_unread_a11y_other': 'Inbox, {{count}} new',
  'inbox.waiting_count_a11y': '{{n}} waiting for your approval',
};
