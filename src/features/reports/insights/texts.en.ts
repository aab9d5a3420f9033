export const en = {
  'insights.entry_meta_one': '1 insight',
  'insights.entry_meta_other': '{{count}} insights',
  'insights.entry_title': 'Insights for {{month}}',
  'insights.yoy_pill': '{{delta}} against {{month}} {{year}}',
  'insights.close': 'Close',
  'insights.next': 'Next',
  'insights.previous': 'Previous',
  'insights.scope': '{{tool}} · {{month}} {{year}}',
  'insights.scope_filtered': '{{tool}} · {{month}} {{year}} · {{filters}}',
  'insights.how_worked_out': 'How it is counted:',
  'insights.brands_title': 'Brands',
  'insights.brands_note': 'The insights begin again with the brands that you choose.',
  'insights.offline_note': "You're offline. These are the last figures you have.",
  'insights.loading': 'Reading the figures',
  'insights.empty_title': 'Nothing to tell yet',
  'insights.empty_body': 'There are too few sales in this period. Try another one on the sales page.',
  'insights.failed_title': "The insights didn't load",
  'insights.failed_body': 'Something went wrong on our side. Try again in a moment.',
  'insights.offline_title': "You're offline",
  'insights.offline_body': 'The insights open here once you are connected.',
  'insights.try_again': 'Try again',

  'insights.heading_kick': 'Where the period is heading',
  'insights.heading_above': 'of the target, at this pace: it will be reached',
  'insights.heading_below': 'of the target, at this pace: it will be missed',
  'insights.heading_body': 'After {{gone}} of {{days}} days. The period would end at {{projected}}.',
  'insights.projected_label': 'At this pace',
  'insights.heading_rule': 'What was sold so far, carried on to the end of the period at the same pace.',

  'insights.ended_kick': 'How the period ended',
  'insights.ended_above': 'of the target: it was reached',
  'insights.ended_below': 'of the target: it was missed',
  'insights.ended_rule': 'What was sold in the whole period, as a share of its target.',

  'insights.yoy_kick': 'Against last year',
  'insights.yoy_ahead': 'ahead of {{month}} last year',
  'insights.yoy_behind': 'behind {{month}} last year',
  'insights.same_days_of': 'The same days of {{period}}',
  'insights.yoy_rule': 'The days so far, against the same days a year before.',

  'insights.weakest_kick': 'Furthest from their target',
  'insights.weakest_msg': 'products need the most attention',
  'insights.delta_vs_ly': '{{delta}} against last year',
  'insights.weakest_rule': 'What was sold, as a share of the target of the period.',

  'insights.growers_kick': 'Growing fastest',
  'insights.growers_msg': '{{name}} leads',
  'insights.new_item': 'New',
  'insights.growers_rule': 'Net sales against the same days a year before.',
  'insights.growers_rule_pieces': 'Pieces against the same days a year before, from {{min}} pieces on.',
  'insights.small_base': '{{amount}}, a year before {{before}}',
  'insights.small_base_rule': 'New: less than {{floor}} a year before.',

  'insights.provinces_kick': 'Provinces that rose',
  'insights.areas_kick': 'Areas that rose',
  'insights.provinces_msg': 'Look at {{name}}: it fell the most',
  'insights.areas_msg': 'Look at {{name}}: it fell the most',
  'insights.new_place': 'New',
  'insights.provinces_rule': 'Each province against the same days of the period before.',
  'insights.areas_rule': 'Each area against the same days of the period before.',
  'insights.provinces_rule_full': 'Each province against the whole period before.',
  'insights.areas_rule_full': 'Each area against the whole period before.',

  'insights.stock_kick': 'Pieces that expire within 6 months',
  'insights.stock_msg': '{{analysis}} more cannot be sold yet',
  'insights.stock_rule': "What lies in the company's stores today.",

  'insights.stopped_kick': 'Pharmacies that stopped ordering',
  'insights.stopped_msg': 'have not ordered for 60 days or more',
  'insights.stopped_rule': 'The figures are what they used to buy in a month.',

  'insights.cta_alpha': 'Open Alpha',
  'insights.cta_vendaro': 'Open Vendaro',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    reports_insights: typeof en;
  }
}
