import { salesRoute } from '@/features/sales/route/SalesRoute';
import { TeamSettingsScreen } from '@/features/targets/settings/screens/TeamSettingsScreen';

export default salesRoute('team.settings', () => <TeamSettingsScreen />);
