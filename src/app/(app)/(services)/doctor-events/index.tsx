export { EventsListScreen as default } from '@/features/events/doctor/screens/EventsListScreen';
