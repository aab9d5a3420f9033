import { CollectReturnFormScreen } from '@/features/collect/asks/CollectReturnFormScreen';
import { collectRoute } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectReturnFormScreen invKey={param('key')} />);
