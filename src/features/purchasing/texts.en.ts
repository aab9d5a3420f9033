export const en = {
  'po.me_alerts': 'Purchase order alerts',
  'po.me_alerts_meta': 'When an order or a permit needs you',
  'po.me_work_card': 'My work card',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    purchasing: typeof en;
  }
}
