import { collectRoute, numberParam } from '@/features/collect/kit/collectRoute';
import { CollectAccountsScreen } from '@/features/collect/tabs/CollectAccountsScreen';

export default collectRoute((param) => <CollectAccountsScreen salesman={numberParam(param('salesman'))} />);
