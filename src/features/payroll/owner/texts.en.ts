/**
 * Holds the English wording of the monthly payroll as one flat table, from the month's net and its
 * approval to the adjustment and pay of a single employee. Names in double braces are placeholders
 * that the caller must fill under exactly that name, so renaming one means changing each call that
 * passes it. The endings `_one` and `_other` are two plural forms of a single text, chosen by
 * `count`: 1 gives "1 employee" and 5 gives "5 employees". The deductions text takes `people`
 * instead of `count`, so no plural form is chosen from that value.
 */
export const en = {
  'payroll.owner.title': 'Monthly payroll',
  'payroll.owner.month_net': 'Net pay for {{month}}',
  'payroll.owner.headcount_count': 'Employees',
  'payroll.owner.adjusted_count': 'Adjusted',
  'payroll.owner.people_one': '{{count}} employee',
  'payroll.owner.people_other': '{{count}} employees',
  'payroll.owner.group_deductions': 'Deductions {{total}}, from {{people}} of them',
  'payroll.owner.adjusted': 'Adjusted',
  'payroll.owner.export': 'Export to Excel',
  'payroll.owner.needs_internet': 'The payroll needs internet',
  'payroll.owner.unavailable': 'There is no payroll for this month',
  'payroll.owner.couldnt_load': "Couldn't load the payroll",

  // approving
  'payroll.owner.approve': 'Approve',
  'payroll.owner.approve_month': 'Approve the month',
  'payroll.owner.approve_month_title': 'Approve the payroll of {{month}}?',
  'payroll.owner.approve_month_body': 'The net is {{amount}}. It is approved with your signature.',
  'payroll.owner.approve_group': 'Approve {{name}}',
  'payroll.owner.approve_group_title': 'Approve the pay of {{name}}?',
  'payroll.owner.approve_group_body': "The group's net is {{amount}}. It is approved with your signature.",
  'payroll.owner.signature_body': 'Nothing was approved. Save your signature, then approve again.',
  'payroll.owner.add_signature': 'Add my signature',

  // adjusting
  'payroll.owner.adjust': 'Adjust the net',
  'payroll.owner.deduct': 'Deduct',
  'payroll.owner.set_net': 'Set the net',
  'payroll.owner.amount_field': 'Amount to deduct (IQD)',
  'payroll.owner.net_field': 'New net (IQD)',
  'payroll.owner.reason': 'Reason',
  'payroll.owner.new_net': 'The net becomes {{amount}}',
  'payroll.owner.save': 'Save the adjustment',
  'payroll.owner.remove': 'Remove the adjustment',
  'payroll.owner.saved': 'The adjustment is saved',
  'payroll.owner.removed': 'The adjustment is removed',

  // one employee
  'payroll.owner.pay': 'Pay',
  'payroll.owner.salary': 'Salary',
  'payroll.owner.bonus': 'Bonus',
  'payroll.owner.unpaid_leave': 'Unpaid leave',
  'payroll.owner.your_adjustment': 'Your adjustment',
  'payroll.owner.net': 'Net',
  'payroll.owner.work': "The month's work",
  'payroll.owner.province': 'Province',
  'payroll.owner.working_days': 'Working days',
  'payroll.owner.paid_leave_days': 'Days of paid leave',
  'payroll.owner.unpaid_leave_days': 'Days of unpaid leave',
  'payroll.owner.activity_days': 'Activity days',
  'payroll.owner.visits': 'Visits',
  'payroll.owner.done_of': '{{done}} of {{required}}',
  'payroll.owner.visits_pct': 'Share of visits made',
  'payroll.owner.target_pct': 'Share of target reached',
  'payroll.owner.kpi': 'Score',
  'payroll.owner.sales_channel': 'Sales through Vendaro',
  'payroll.owner.sales_erp': 'Sales in Alpha',
  'payroll.owner.collections': 'Collected',
  'payroll.owner.pay_pct': 'Share of salary paid',
  'payroll.owner.warnings': 'Warnings',
  'payroll.owner.notices': 'Notices',
  'payroll.owner.notes': 'Notes',
};

/**
 * Declaration merging adds this table to the shared `Catalogue` interface. It exists for the type
 * checker alone and leaves nothing at run time, so it does not register the texts by itself.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    /**
     * `en` has no `as const`, so its type fixes the keys but leaves each value a plain string. A
     * new key in the table becomes part of this type without a second edit.
     */
    payrollOwner: typeof en;
  }
}
