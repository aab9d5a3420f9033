export { BonusStockScreen as default } from '@/features/field/bonus/screens/BonusStockScreen';
export const dockMode = 'task';
