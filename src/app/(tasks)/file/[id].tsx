export { FileRoute as default } from '@/ui/files/FileRoute';
