export { CrmGroupLayout as default } from '@/shell/boot/CrmGroupLayout';
