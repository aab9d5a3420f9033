import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'field.visitcomments_title': 'تعليقات الزيارة',
  'field.visitcomments_load_failed': 'التعليقات ما تحمّلت',
  'field.visitcomments_retry': 'جرّب مرة ثانية',
  'field.visitcomments_gone': 'هاي التعليقات مو متاحة',
  'field.visitcomments_empty_title': 'ماكو تعليقات لحد هسه',
  'field.visitcomments_who_sees': 'المندوب ومدراءه يشوفون التعليقات.',
  'field.visitcomments_the_rep': 'المندوب',
  'field.visitcomments_placeholder': 'اكتب تعليق',
  'field.visitcomments_send': 'أرسل',
  'field.visitcomments_sending': 'دينرسل…',

  'field.mymark_title': 'علامتك. بس أنت تشوفها.',
  'field.mymark_note': 'ملاحظة إلك (اختياري)',
  'field.mymark_remind': 'ذكّرني',
  'field.mymark_remind_in_0': 'بدون تذكير',
  'field.mymark_remind_in_1': 'باجر',
  'field.mymark_remind_in_3': 'بعد 3 أيام',
  'field.mymark_remind_in_7': 'بعد أسبوع',
  'field.mymark_remind_on_n1': 'التذكير يوم {{n1}}',
  'field.mymark_save': 'احفظ العلامة',
  'field.mymark_saving': 'دتنحفظ…',
  'field.mymark_saved': 'انحفظت',
  'field.mymark_edit': 'غيّر',
};
