/**
 * Holds the English wording for signing, deciding on requests and opening documents, and lends its
 * keys to the type of the catalogue. Names in double braces are filled in by the caller, so a
 * translation may move them but must keep their spelling. Keys ending in _one and _other are a
 * pair for one count: 1 reads "1 day", 3 reads "3 days". Some hints have an _after twin that also
 * tells the balance left, for which the caller has to supply that value.
 */
export const en = {
  'owner.change_signature_meta': 'On letters and papers that you sign',
  'owner.days_count_one': '1 day',
  'owner.days_count_other': '{{count}} days',
  'owner.my_signature': 'My signature',
  'owner.name_signs': '{{name}} signs',
  'owner.then_name_signs': 'Then {{name}} signs',
  'owner.waiting_days_one': 'for 1 day',
  'owner.waiting_days_other': 'for {{count}} days',
  'owner.waiting_for_name_signature': 'Waiting for the signature of {{name}}',
  'owner.waiting_since_today': 'for less than a day',

  'owner.signed_document': 'Signed document',
  'owner.share_document': 'Share',
  'owner.document_offline': 'This needs a connection. Try again when you are back online',
  'owner.document_failed': 'It did not open. Try again later',
  'owner.document_receipts_missing': 'The receipts are not in this file. You find them on the page of the request',

  // the owner's signature
  'owner.your_signature_step': 'Waits for your signature',
  'owner.signs_with_saved_signature': 'Your approval carries your saved signature',
  'owner.set_signature_first': 'You have no saved signature. Save one, then approve',
  'owner.balance_summary': 'Annual leave {{before}}, after approval {{after}}',
  'owner.balance_summary_year': 'Leave of {{year}}: {{before}}, after approval {{after}}',
  'owner.balance_before': 'Annual leave now {{before}}',
  'owner.split_all_from_balance': 'All days from the balance: {{days}}',
  'owner.split_beyond': 'From the balance {{from}}, beyond it {{beyond}}',
  'owner.pay_rules': 'By the rules',
  'owner.pay_rules_hint': 'Paid {{paid}}, unpaid {{unpaid}}',
  'owner.pay_rules_hint_after': 'Paid {{paid}}, unpaid {{unpaid}}, balance left {{after}}',
  'owner.pay_all_paid': 'All paid',
  'owner.pay_all_paid_hint': 'Takes {{days}}, the balance becomes {{balance}}',
  'owner.pay_all_unpaid': 'All unpaid',
  'owner.pay_all_unpaid_hint': 'Unpaid {{days}}',
  'owner.pay_all_unpaid_hint_after': 'Unpaid {{days}}, the balance stays {{after}}',
  'owner.pay_beyond_paid': 'The rest paid',
  'owner.pay_beyond_paid_hint': 'From the balance {{from}}, and {{beyond}} more paid',
  'owner.pay_beyond_unpaid': 'The rest unpaid',
  'owner.pay_beyond_unpaid_hint': 'From the balance {{from}}, and {{beyond}} more unpaid',

  // what the owner has decided
  'owner.history_title': 'Decisions',
  'owner.step_manager': 'Manager',
  'owner.step_owner': 'Management',
  'owner.step_hr': 'HR',
  'owner.approved_by_name': 'approved by {{name}}',
  'owner.declined_by_name': 'declined by {{name}}',
  'owner.on_behalf': 'on behalf',
  'owner.signed': 'signed',
  'owner.signed_and_stamped': 'signed and stamped',
  'owner.pay_beyond_paid_history': 'the rest paid',
  'owner.document_no': 'No. {{no}}',
  'owner.replaced': 'replaced later',
  'owner.view_signed_document': 'Signed document {{no}}',
};

/**
 * Merges this feature's keys into the shared Catalogue interface. The type is taken from the
 * object, so a key added above is known to the type without a second edit. The values are plain
 * strings there: the type fixes which keys exist, not their wording. The block extends the
 * existing module only because this is itself a module, through its export.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    documents: typeof en;
  }
}
