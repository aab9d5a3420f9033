import { collectRoute, numberParam } from '@/features/collect/kit/collectRoute';
import { CollectPaidScreen } from '@/features/collect/team/CollectPaidScreen';

export default collectRoute((param) => (
  <CollectPaidScreen from={param('from')} to={param('to')} salesman={numberParam(param('s'), 6)} />
));
