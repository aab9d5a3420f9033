import { salesRoute } from '@/features/sales/SalesRoute';
import { TeamSettingsScreen } from '@/features/targets/settings/screens/TeamSettingsScreen';

export default salesRoute('team.settings', () => <TeamSettingsScreen />);
