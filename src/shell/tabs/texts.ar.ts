import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'common.main_navigation': 'أقسام التطبيق',
  'common.tab_inbox_unread_a11y_zero': 'الوارد، ماكو شي جديد',
  'common.tab_inbox_unread_a11y_one': 'الوارد، واحد جديد',
  'common.tab_inbox_unread_a11y_two': 'الوارد، اثنين جدد',
  'common.tab_inbox_unread_a11y_few': 'الوارد، {{count}} جديدة',
  'common.tab_inbox_unread_a11y_many': 'الوارد، {{count}} جديد',
  'common.tab_inbox_unread_a11y_other': 'الوارد، {{count}} جديد',
  'inbox.waiting_count_a11y': '{{n}} بانتظار موافقتك',
};
