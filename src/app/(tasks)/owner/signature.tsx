export { SignatureScreen as default } from '@/features/documents/screens/SignatureScreen';
