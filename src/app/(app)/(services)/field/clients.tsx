export { ClientSearchScreen as default } from '@/features/field/client-lookup/screens/ClientSearchScreen';
