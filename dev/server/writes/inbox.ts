import type { AreaWrites } from './sample';

export const inbox: AreaWrites = {
  others: { 'table /rest/v1/tg_notifications': 'reads: the app only counts them' },
};
