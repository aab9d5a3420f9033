import { LeaveHome } from '@/ui/page/guard/LeaveHome';

/** Closed to everybody: the pages behind it stand on a development page. */
export default function AdminLayout() {
  return <LeaveHome />;
}
