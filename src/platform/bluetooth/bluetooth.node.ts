import { createPretendPrinters } from './pretendPrinters';

export const bluetooth = createPretendPrinters();
