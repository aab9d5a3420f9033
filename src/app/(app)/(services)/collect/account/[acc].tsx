import { CollectAccountScreen } from '@/features/collect/account/CollectAccountScreen';
import { collectRoute } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectAccountScreen acc={param('acc')} />);
