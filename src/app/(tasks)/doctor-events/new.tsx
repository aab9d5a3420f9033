export { NewEventRoute as default } from '@/features/events/doctor/screens/NewEventRoute';
