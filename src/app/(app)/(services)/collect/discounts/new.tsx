export { CollectDiscountFormScreen as default } from '@/features/collect/asks/CollectDiscountFormScreen';
