import type { AreaWrites } from './sample';

export const sales: AreaWrites = {
  others: { 'POST /functions/v1/tg-advisor-data': 'reads' },
};
