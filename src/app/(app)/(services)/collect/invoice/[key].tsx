import { CollectInvoiceScreen } from '@/features/collect/account/CollectInvoiceScreen';
import { collectRoute } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectInvoiceScreen invKey={param('key')} />);
