export const en = {
  'sales.bi_m_short': 'M',
  'sales.bi_quarter_range': 'Q{{quarter}}, {{from}} – {{to}}',
  'sales.bi_year_so_far': '{{year}} so far',
  'sales.closed_months_delta': '{{latest}} against {{previous}}: {{delta}}',
  'sales.compared_once_closed': 'Compared once the month is over',
  'sales.m_iqd': 'M IQD',
  'sales.my_targets': 'My targets',
  'sales.pcs': 'pcs',
  'sales.sample_approvals': 'Sample approvals',
  'sales.this_month': 'This month',

  'sales.pcs_count_one': '{{count}} pc',
  'sales.pcs_count_other': '{{count}} pcs',
  'sales.amount_k_iqd': '{{amount}}K IQD',
  'sales.amount_m_iqd': '{{amount}}M IQD',

  // data that is shown while the phone is offline
  'sales.youre_offline_showing_the_last_update': "You're offline. This is the last update you have",
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    sales: typeof en;
  }
}
