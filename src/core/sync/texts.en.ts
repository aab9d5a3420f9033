import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'sync.offline': 'Offline',

  'today.offline_actions_will_send_zero': 'You are offline. Your work is saved',
  'today.offline_actions_will_send_one': 'Offline. 1 action will be sent when you are back',
  'today.offline_actions_will_send_other': 'Offline. {{count}} actions will be sent when you are back',
  'today.actions_need_attention_one': '1 action needs your attention',
  'today.actions_need_attention_other': '{{count}} actions need your attention',
  'today.sending_n1_of_n2': 'Sending {{n1}} of {{n2}}',
  'today.documents_and_payslips_on_wi_fi': 'Documents and payslips will download on Wi-Fi',
  'login.preparing_your_offline_library': 'Saving your files for offline use',
  'me.your_phone_is_low_on_space': 'Your phone is low on space',
  'today.free_up_space': 'Free up space',

  'today.getting_your_essentials_first_then_saving': 'Getting the essentials first, then saving the rest',
  'today.getting_ready_for_offline': 'Getting ready for offline',
  'today.your_profile_and_balances': 'Your profile and balances',
  'today.requests_and_inbox': 'Requests and inbox',
  'today.documents_and_payslips': 'Documents and payslips',

  'today.couldnt_refresh_showing_n1': "Couldn't refresh. Showing data from {{n1}}",
  'today.couldnt_refresh_showing_date': "Couldn't refresh. Showing data from {{day}} {{month}}",
  'today.retry': 'Try again',
  'common.updated_today_at_n1': 'Updated today at {{time}}',
  'common.updated_yesterday_at_time': 'Updated yesterday at {{time}}',
  'common.updated_date_at_time': 'Updated {{day}} {{month}} at {{time}}',
};
