import { CollectDiscountScreen } from '@/features/collect/asks/discountScreens';
import { collectRoute, numberParam } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectDiscountScreen id={numberParam(param('id'))} />);
