import { fieldRoute } from '@/features/field/reading/fieldRoute';
import { RepVisitsScreen } from '@/features/field/team-visits/screens/RepVisitsScreen';

export default fieldRoute((param) => (
  <RepVisitsScreen employeeId={param('employeeId') ?? ''} flagged={param('flagged') === '1'} period={param('period')} />
));
