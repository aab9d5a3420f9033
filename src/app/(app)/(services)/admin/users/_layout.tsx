export { PlainStack as default } from '@/shell/boot/PlainStack';
