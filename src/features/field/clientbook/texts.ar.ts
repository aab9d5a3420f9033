import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  'easyOrders.alerts.nearbyTitle': 'قريب منك: {name}',
  'easyOrders.alerts.nearbyBody': 'صار وقت طلبيتهم. عدد المنتجات: {n}',
  'easyOrders.alerts.morningTitle': 'طلبيات سهلة اليوم',
  'easyOrders.alerts.morningBody': 'صيدليات صار وقت طلبيتها: {n}',
};
