import { AssignmentsRepScreen } from '@/features/field/assignments/screens/AssignmentsRepScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <AssignmentsRepScreen employeeId={param('employeeId') ?? ''} />);
