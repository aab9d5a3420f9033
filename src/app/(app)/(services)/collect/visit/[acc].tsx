import { collectRoute } from '@/features/collect/kit/collectRoute';
import { CollectVisitScreen } from '@/features/collect/visit/CollectVisitScreen';

export default collectRoute((param) => <CollectVisitScreen acc={param('acc')} />);
