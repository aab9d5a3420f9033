export { PlainStack as default } from '@/shell/boot/PlainStack';

export const unstable_settings = { initialRouteName: 'index' };
