import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'sales.bi_m_short': 'م',
  'sales.bi_quarter_range': 'الربع {{quarter}}، {{from}} – {{to}}',
  'sales.bi_year_so_far': '{{year}} لغاية اليوم',
  'sales.closed_months_delta': '{{latest}} مقابل {{previous}}: {{delta}}',
  'sales.compared_once_closed': 'المقارنة تطلع بعد ما يخلص الشهر',
  'sales.m_iqd': 'مليون د.ع',
  'sales.my_targets': 'أهدافك',
  'sales.pcs': 'قطعة',
  'sales.sample_approvals': 'الموافقة على العينات',
  'sales.this_month': 'هذا الشهر',

  'sales.pcs_count_zero': '{{count}} قطعة',
  'sales.pcs_count_one': '{{count}} قطعة',
  'sales.pcs_count_two': '{{count}} قطعة',
  'sales.pcs_count_few': '{{count}} قطع',
  'sales.pcs_count_many': '{{count}} قطعة',
  'sales.pcs_count_other': '{{count}} قطعة',
  'sales.amount_k_iqd': '{{amount}} ألف د.ع',
  'sales.amount_m_iqd': '{{amount}} مليون د.ع',

  // data that is shown while the phone is offline
  'sales.youre_offline_showing_the_last_update': 'ما عندك إنترنت. هذا آخر تحديث وصلك',
};
