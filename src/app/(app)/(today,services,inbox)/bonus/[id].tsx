import { BonusRequestScreen } from '@/features/field/bonus/screens/BonusRequestScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export const dockMode = 'task';
export default fieldRoute((param) => <BonusRequestScreen id={param('id') ?? ''} />);
