export { BonusAlertSettingsScreen as default } from '@/features/field/bonus/screens/BonusAlertSettingsScreen';
export const dockMode = 'task';
