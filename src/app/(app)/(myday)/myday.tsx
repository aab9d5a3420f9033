export { MyDayScreen as default } from '@/features/field/screens/MyDayScreen';
