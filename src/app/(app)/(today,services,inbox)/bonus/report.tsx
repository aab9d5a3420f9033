export { BonusReportScreen as default } from '@/features/field/bonus/screens/BonusReportScreen';
export const dockMode = 'task';
