export { VisitDoneScreen as default } from '@/features/field/visits/screens/VisitDoneScreen';
