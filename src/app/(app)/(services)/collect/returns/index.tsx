export { CollectReturnsScreen as default } from '@/features/collect/asks/returnScreens';
