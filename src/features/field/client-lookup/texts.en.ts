export const en = {
  'field.client_search_title': 'Find a client',
  'field.client_search_placeholder': 'Name of the client',
  'field.client_recent_title': 'Visited lately',
  'field.client_no_results': 'No client found',
  'field.client_no_results_body': 'Only clients of your people are here. Try a part of the name.',
  'field.client_n1_visits': 'Visits: {{n1}}',
  'field.client_last_n1': 'Last {{n1}}',

  'field.client_file_title': "The client's file",
  'field.client_gone_title': 'This client is not available',
  'field.client_gone_body': "It isn't with your people, or it was removed.",
  'field.client_period_all': 'All time',
  'field.client_period_year': 'This year',
  'field.client_period_months3': '3 months',
  'field.client_period_month': 'This month',
  'field.client_span_n1_n2': 'Visited from {{n1}} to {{n2}}',
  'field.client_visits': 'Visits',
  'field.client_avg_month': 'Monthly average',
  'field.client_this_month': 'This month',
  'field.client_last_visit': 'Last visit',
  'field.client_months_title': 'By month',
  'field.client_n1_counted': 'Counted: {{n1}}',
  'field.client_no_notes': 'No notes in this period.',
  'field.client_visits_title': 'The visits',
  'field.client_no_visits': 'No visits in this period.',
  'field.client_truncated': 'Older visits are left out. Choose a shorter period to see them.',
  'field.client_people_title': 'Who visits',
  'field.client_orders_unmatched': "This client isn't linked to the orders.",
  'field.client_last_order': 'Last order',
  'field.client_last_order_n1': 'Last order {{n1}}',
  'field.client_top_products': 'Products',
  'field.client_recent_orders': 'Latest orders',
  'field.pdf_col_date': 'Day',
  'field.pdf_col_rep': 'Representative',
  'field.pdf_col_month_name': 'Month',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    fieldClientLookup: typeof en;
  }
}
