import { collectRoute, numberParam } from '@/features/collect/kit/collectRoute';
import { CollectReceiptScreen } from '@/features/collect/receipt/CollectReceiptScreen';

export default collectRoute((param) => <CollectReceiptScreen id={numberParam(param('id'))} />);
