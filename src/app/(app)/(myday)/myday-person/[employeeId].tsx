import { DailyPersonScreen } from '@/features/field/daily/screens/DailyPersonScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <DailyPersonScreen employeeId={param('employeeId') ?? ''} date={param('date')} />);
