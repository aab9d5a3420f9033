import { AssignmentsMoveScreen } from '@/features/field/assignments/screens/AssignmentsMoveScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <AssignmentsMoveScreen employeeId={param('employeeId') ?? ''} />);
