export { LaunchPage as default } from '@/shell/dev/LaunchPage';
