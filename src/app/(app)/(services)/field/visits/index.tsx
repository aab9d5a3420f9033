import { fieldRoute } from '@/features/field/reading/fieldRoute';
import { VisitsScreen } from '@/features/field/team-visits/screens/VisitsScreen';

export default fieldRoute((param) => <VisitsScreen flagged={param('flagged') === '1'} period={param('period')} />);
