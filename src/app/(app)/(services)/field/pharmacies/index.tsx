import { PharmaciesScreen } from '@/features/field/pharmacies/screens/PharmaciesScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => (
  <PharmaciesScreen quiet={param('filter') === 'quiet'} mine={param('mine') === '1'} />
));
