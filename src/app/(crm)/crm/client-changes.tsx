export { ClientChangesScreen as default } from '@/features/field/client-desk/screens/ClientChangesScreen';
