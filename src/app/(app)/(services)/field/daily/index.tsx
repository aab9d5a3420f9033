import { DailyScreen } from '@/features/field/daily/screens/DailyScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <DailyScreen date={param('date')} from={param('from')} to={param('to')} />);
