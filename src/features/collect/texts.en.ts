export const en = {
  // the pages of collections
  'collect.err_offline': "You're offline, and this page is not on your phone",
  'collect.err_generic': "This page didn't open. Try again in a moment",
  'collect.try_again': 'Try again',
  'collect.iqd_value': 'IQD {{amount}}',
  'collect.updated_now': 'Updated just now',
  'collect.updated_ago': 'Updated {{ago}}',
  'collect.sold_by': 'Sold by {{driver}}',
  'collect.rep_in_time': 'In time',
  'collect.rep_pill_extended': 'Extended to {{date}}',
  'collect.rep_pill_handles': 'With the collection manager',
  'collect.rep_pill_stop': 'Supply stopped',
  'collect.rep_pill_reported': 'Reported {{date}}',
  'collect.rets_title': 'Returns',
  'collect.rets_waiting': 'Returns waiting for you: {{n}}',
  'collect.rets_mine_waiting': 'Your returns awaiting approval: {{n}}',
  'collect.reps_title': 'Payment reports',
  'collect.reps_waiting': 'Reports waiting for you: {{n}}',
  'collect.reps_mine_open': 'Your open reports: {{n}}',
  'collect.disc_list_title': 'Discount requests',
  'collect.disc_card_waiting': 'Discounts waiting for you: {{n}}',
  'collect.disc_card_mine': 'Your discounts awaiting approval: {{n}}',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    collect: typeof en;
  }
}
