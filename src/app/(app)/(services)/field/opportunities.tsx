export { OpportunitiesScreen as default } from '@/features/field/pharmacies/screens/OpportunitiesScreen';
