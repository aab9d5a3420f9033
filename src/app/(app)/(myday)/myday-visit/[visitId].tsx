import { fieldRoute } from '@/features/field/reading/fieldRoute';
import { VisitScreen } from '@/features/field/team-visits/screens/VisitScreen';

export default fieldRoute((param) => <VisitScreen visitId={param('visitId') ?? ''} employeeId={null} />);
