export { CollectCalendarScreen as default } from '@/features/collect/tabs/CollectCalendarScreen';
