import { CollectInvoicePaperScreen } from '@/features/collect/account/CollectInvoicePaperScreen';
import { collectRoute } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectInvoicePaperScreen invKey={param('key')} />);
