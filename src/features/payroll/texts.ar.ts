import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'payroll.forgot_your_password_contact_hr': 'نسيت كلمة المرور؟ الموارد البشرية تساعدك',
  'payroll.try_face_id_again': 'جرّب بصمة الوجه مرة ثانية',

  'payroll.amount_iqd': '{{amount}} د.ع',
  'payroll.amount_usd': '{{amount}} دولار',
  'payroll.iqd': 'د.ع',
  'payroll.usd': 'دولار',
  'payroll.currency_name_iqd': 'دينار عراقي',
  'payroll.currency_name_usd': 'دولار أمريكي',
};
