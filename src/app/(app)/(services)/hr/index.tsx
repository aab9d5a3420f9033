import { withLegacyHrOnly } from '@/features/hr/console/withLegacyHrOnly';
import { LegacyHr } from '@/features/hr/LegacyHr';
import { hrPath } from '@/features/hr/links';

export default withLegacyHrOnly(() => <LegacyHr show="inbox" pathOf={hrPath} />);
