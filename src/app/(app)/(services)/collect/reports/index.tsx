export { CollectReportsScreen as default } from '@/features/collect/asks/reportScreens';
