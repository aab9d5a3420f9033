export { VisitsListScreen as default } from '@/features/field/visits/screens/VisitsListScreen';
