export { MyActivitiesScreen as default } from '@/features/events/activities/screens/MyActivitiesScreen';
