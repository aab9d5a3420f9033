export { ActiveVisitScreen as default } from '@/features/field/visits/screens/ActiveVisitScreen';
