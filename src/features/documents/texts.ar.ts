/*
 * Arabic wording for opening and sharing documents. The keys are those that the screens pass to t,
 * so they stay untranslated.
 */
import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'owner.signed_document': 'الكتاب الموقّع',
  'services.approval_record_title': 'محضر الموافقة',
  'owner.share_document': 'مشاركة',
  'owner.document_offline': 'يحتاج نت حتى ينفتح. جرّب من يرجع النت',
  'owner.document_failed': 'ما انفتح. جرّب بعد شوية',
  'owner.document_receipts_missing': 'الوصولات مو ضمن هذا الملف. تلكاها بصفحة الطلب',
};
