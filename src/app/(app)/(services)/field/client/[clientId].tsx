import { ClientFileScreen } from '@/features/field/client-lookup/screens/ClientFileScreen';
import { fieldRoute } from '@/features/field/reading/fieldRoute';

export default fieldRoute((param) => <ClientFileScreen clientId={param('clientId') ?? ''} />);
