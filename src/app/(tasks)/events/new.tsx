export { NewEventScreen as default } from '@/features/events/older/screens/LegacyFormScreen';
