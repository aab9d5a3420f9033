export const en = {
  'owner.letter_loading': 'The letter is on its way',
  'owner.letter_ref': 'No. {{ref}}',
  'owner.letter_date': 'Date {{day}}',
  'owner.letter_title_claim': 'Request to pay an expense',
  'owner.letter_title_leave': 'Request for leave: {{type}}',
  'owner.letter_title_leave_over_cap': 'Request for leave beyond the monthly limit',
  'owner.letter_to': 'To the management',
  'owner.letter_to_name': 'To {{name}}',
  'owner.letter_intro': 'We place this request before you for your decision.',
  'owner.letter_employee': 'The employee',
  'owner.letter_name': 'Name',
  'owner.letter_code': 'Code',
  'owner.letter_role': 'Position',
  'owner.letter_manager': 'Manager',
  'owner.letter_started_on': 'Started on',
  'owner.letter_request': 'The request',
  'owner.letter_type': 'Kind',
  'owner.letter_period': 'Period',
  'owner.letter_period_value': '{{from}} to {{to}}, working days: {{days}}',
  'owner.letter_balance': 'Leave balance',
  'owner.letter_balance_value': '{{before}} before, {{after}} after',
  'owner.letter_pay': 'Pay',
  'owner.letter_pay_split': 'From the balance: {{from}}. Beyond it: {{beyond}}',
  'owner.letter_pay_split_paid': 'From the balance: {{from}}. Beyond it, paid: {{beyond}}',
  'owner.letter_pay_split_unpaid': 'From the balance: {{from}}. Beyond it, unpaid: {{beyond}}',
  'owner.letter_this_month': 'In the month',
  'owner.letter_month_value': '{{month}}: {{other}} other days and {{this}} of this leave make {{total}}, of {{cap}}',
  'owner.letter_month_value_over':
    '{{month}}: {{other}} other days and {{this}} of this leave make {{total}}, over the limit of {{cap}} by {{over}}',
  'owner.letter_reason': 'Reason',
  'owner.letter_amount': 'Amount',
  'owner.letter_requested_on': 'Requested on',
  'owner.letter_brand': 'Brand',
  'owner.letter_receipts': 'Receipts',
  'owner.letter_path': 'The way of the request',
  'owner.letter_submitted': 'Submitted',
  'owner.letter_manager_step': 'Approved by',
  'owner.letter_manager_value': '{{name}} {{day}}',
  'owner.letter_hr_recommendation': 'HR recommends',
  'owner.letter_decision': 'With your approval it is signed',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    ownerLetter: typeof en;
  }
}
