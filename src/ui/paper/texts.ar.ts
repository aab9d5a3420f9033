import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  // a report that is shown as a PDF
  'paper.share_pdf': 'مشاركة PDF',
  'paper.share_excel': 'مشاركة Excel',
  'paper.not_made': 'ما كدرنا نجهّز التقرير',
  'paper.not_shown': 'ما كدرنا نعرض التقرير، بس تكدر تشاركه',
  'paper.not_shared': 'ما صارت المشاركة. جرّب مرة ثانية',
  'paper.excel_needs_internet': 'ملف Excel يحتاج إنترنت',

  // a file of the server
  'files.attachment': 'المرفق',
  'files.close': 'إغلاق',
  'files.could_not_open': 'ما كدرنا نفتح الملف. ارجع وجرّب مرة ثانية',
  'files.excel_body': 'هذا ملف Excel، ينفتح بتطبيق ثاني بتلفونك',
  'files.open_file': 'افتح الملف',
  'files.share': 'مشاركة',
};
