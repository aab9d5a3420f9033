import { AdminArea } from '@/features/hr/AdminArea';
import { adminPath } from '@/features/hr/links';

export default () => <AdminArea show="users" pathOf={adminPath} />;
