export const en = {
  'payroll.forgot_your_password_contact_hr': 'Forgot your password? HR can help',
  'payroll.try_face_id_again': 'Try your face again',

  'payroll.amount_iqd': 'IQD {{amount}}',
  'payroll.amount_usd': 'USD {{amount}}',
  'payroll.iqd': 'IQD',
  'payroll.usd': 'USD',
  'payroll.currency_name_iqd': 'Iraqi dinars',
  'payroll.currency_name_usd': 'US dollars',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    payroll: typeof en;
  }
}
