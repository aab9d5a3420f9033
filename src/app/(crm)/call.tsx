export { CallTabStub as default } from '@/features/field/client-file/screens/CallTabStub';
