import { AssignmentsAddScreen } from '@/features/field/assignments/screens/AssignmentsAddScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <AssignmentsAddScreen employeeId={param('employeeId') ?? ''} />);
