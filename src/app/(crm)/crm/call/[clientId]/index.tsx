export { DoctorSheet as default } from '@/features/field/client-file/screens/DoctorSheet';
