export { SecureLayout as default } from '@/shell/boot/SecureLayout';
