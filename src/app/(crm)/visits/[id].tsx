export { VisitDetailScreen as default } from '@/features/field/visits/screens/VisitDetailScreen';
