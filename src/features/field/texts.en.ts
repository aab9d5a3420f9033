export const en = {
  'field.whatsapp': 'WhatsApp',

  'field.team_visits': 'Team visits',
  'field.my_pharmacies': 'My pharmacies',
  'field.team_pharmacies': 'Team pharmacies',
  'field.opportunities': 'Opportunities',

  'field.tier.strong': 'Important',
  'field.tier.review': 'To review',
  'field.started_far_detail_n1': 'It started {{n1}} km from the client',
  'field.info_only': 'Flags are for information only.',

  // why a visit was flagged
  'field.flag.chain_one_spot': 'Several visits from one spot',
  'field.flag.rapid_fire': 'Visits in quick succession',
  'field.flag.started_far': 'Started far from the client',
  'field.flag.many_short_day': 'A day of short visits',
  'field.flag.outside_field_hours': 'Outside working hours',
  'field.flag.no_visits_day': 'A day without visits',
  'field.flag.shared_device': 'One phone, several representatives',
  'field.flag.device_return': 'The phone went back to an earlier user',
  'field.flag.short_visit': 'Short visit',
  'field.flag.overlap': 'Two visits at once',
  'field.flag.impossible_travel': 'Travelled faster than possible',
  'field.flag.many_visits_day': 'An unusual number of visits',
  'field.flag.unknown_code': 'A visit that needs a look',

  'field.strong_flag_rep': 'A visit by {{rep}} needs a look',
  'field.strong_flag_on_a_visit': 'A visit needs a look',
  'field.push_flag_needs_you_title': 'One of your visits needs an explanation',
  'field.pharmacy_reason': '{{pharmacy}}: {{reason}}',
  'field.a_pharmacy_stopped_ordering': 'A pharmacy has stopped ordering',
  'field.daily_field_summary': 'The day in the field',
  'field.pharmacy_no_order_from_rep_one': '{{pharmacy}}: no order from {{rep}} for {{count}} day',
  'field.pharmacy_no_order_from_rep_other': '{{pharmacy}}: no order from {{rep}} for {{count}} days',
  'field.pharmacy_no_order_days_one': '{{pharmacy}}: no order for {{count}} day',
  'field.pharmacy_no_order_days_other': '{{pharmacy}}: no order for {{count}} days',
  'field.summary_to_review_count_one': '{{count}} visit to review',
  'field.summary_to_review_count_other': '{{count}} visits to review',
  'field.summary_stopped_count_one': '{{count}} pharmacy stopped ordering',
  'field.summary_stopped_count_other': '{{count}} pharmacies stopped ordering',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    field: typeof en;
  }
}
