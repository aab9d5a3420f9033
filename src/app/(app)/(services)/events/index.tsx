export { LegacyListScreen as default } from '@/features/events/older/screens/LegacyListScreen';
