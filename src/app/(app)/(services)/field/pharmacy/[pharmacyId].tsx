import { PharmacyScreen } from '@/features/field/pharmacies/screens/PharmacyScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => (
  <PharmacyScreen pharmacyId={param('pharmacyId') ?? ''} employeeId={param('employee_id')} />
));
