export { NewBonusRequestScreen as default } from '@/features/field/bonus/screens/NewBonusRequestScreen';
export const dockMode = 'task';
