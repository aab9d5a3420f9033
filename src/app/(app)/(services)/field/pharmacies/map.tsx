import { PharmacyMapScreen } from '@/features/field/pharmacies/screens/PharmacyMapScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <PharmacyMapScreen mine={param('mine') === '1'} />);
