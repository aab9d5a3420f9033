import type { Texts } from '@/core/lang/i18n';

export const en: Texts = {
  'owner.signed_document': 'Signed document',
  'services.approval_record_title': 'Approval record',
  'owner.share_document': 'Share',
  'owner.document_offline': 'This needs a connection. Try again when you are back online',
  'owner.document_failed': 'It did not open. Try again later',
  'owner.document_receipts_missing': 'The receipts are not in this file. You find them on the page of the request',
};
