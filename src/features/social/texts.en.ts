export const en = {};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    social: typeof en;
  }
}
