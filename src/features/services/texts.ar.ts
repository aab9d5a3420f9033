import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  // what the employee has put on Today
  'shortcuts.edit_hint': 'اضغط على اختصار حتى تبدله',
  'shortcuts.done': 'تم',
  'shortcuts.add': 'إضافة',
  'shortcuts.empty_a11y': 'إضافة اختصار',
  'shortcuts.edit_a11y': 'اضغط مطولاً للتعديل',
  'shortcuts.remove_a11y': 'إزالة {{name}}',
  'shortcuts.badge_a11y': '{{name}}، {{count}}',
  'shortcuts.empty_slot': 'مكان فارغ',
  'shortcuts.order_hint': 'تطلع بأول صفحة اليوم. اسحبها حتى ترتبها',
  'shortcuts.pick': 'اختر اختصار',
  'shortcuts.new_requests': 'طلبات جديدة',
  'shortcuts.pin_a11y': 'إضافة {{name}} إلى صفحة اليوم',
  'shortcuts.replace_title': 'اختصاراتك كاملة',
  'shortcuts.replace_sub': 'اختر واحد يطلع حتى يدخل الجديد مكانه',
  'shortcuts.replace': 'بدّله',
};
