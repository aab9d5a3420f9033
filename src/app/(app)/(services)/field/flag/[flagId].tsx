import { fieldRoute } from '@/features/field/reading/fieldRoute';
import { FlagScreen } from '@/features/field/team-visits/screens/FlagScreen';

export default fieldRoute((param) => <FlagScreen flagId={param('flagId') ?? ''} />);
