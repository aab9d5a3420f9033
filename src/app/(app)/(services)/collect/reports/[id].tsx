import { CollectReportScreen } from '@/features/collect/asks/reportScreens';
import { collectRoute, numberParam } from '@/features/collect/kit/collectRoute';

export default collectRoute((param) => <CollectReportScreen id={numberParam(param('id'))} />);
