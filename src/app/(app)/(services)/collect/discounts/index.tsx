export { CollectDiscountsScreen as default } from '@/features/collect/asks/discountScreens';
