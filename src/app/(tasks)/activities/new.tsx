export { NewActivityScreen as default } from '@/features/events/activities/screens/NewActivityScreen';
