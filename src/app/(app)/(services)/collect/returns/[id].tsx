import { CollectReturnScreen } from '@/features/collect/asks/returnScreens';
import { collectRoute, numberParam } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectReturnScreen id={numberParam(param('id'))} />);
