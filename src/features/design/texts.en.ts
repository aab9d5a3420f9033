export const en = {
  'design.fix': 'Correct it',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    design: typeof en;
  }
}
