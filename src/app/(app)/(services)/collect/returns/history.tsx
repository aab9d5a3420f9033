import { CollectReturnsHistoryScreen } from '@/features/collect/asks/CollectReturnsHistoryScreen';
import { collectRoute } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectReturnsHistoryScreen acc={param('acc')} client={param('client')} />);
