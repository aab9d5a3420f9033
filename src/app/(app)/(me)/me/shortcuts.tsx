export { ShortcutsSettingsScreen as default } from '@/features/services/screens/ShortcutsSettingsScreen';
