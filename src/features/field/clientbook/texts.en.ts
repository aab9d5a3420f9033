export const en = {
  // filled in without the translations, so no count here takes plural forms
  'easyOrders.alerts.nearbyTitle': 'You are near {name}',
  'easyOrders.alerts.nearbyBody': 'Time to reorder there. Products due: {n}',
  'easyOrders.alerts.morningTitle': 'Easy orders today',
  'easyOrders.alerts.morningBody': 'Pharmacies due for an order: {n}',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    'easyOrders.alerts': typeof en;
  }
}
