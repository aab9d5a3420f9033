export { ProvinceBalanceScreen as default } from '@/features/field/bonus/screens/ProvinceBalanceScreen';
export const dockMode = 'task';
