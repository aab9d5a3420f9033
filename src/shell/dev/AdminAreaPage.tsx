import { useLocalSearchParams } from 'expo-router';

import { oneOf } from '@/core/feature/parse';
import { withQuery } from '@/core/net/paths';
import { AdminArea } from '@/features/hr/AdminArea';
import type { AdminPage } from '@/features/hr/links';

import { DockedPage } from './DockedPage';

const PAGES = ['roles', 'users', 'new', 'user'] as const;
const pathOf = (page: AdminPage): string => withQuery('/dev/admin', { ...page });

/** The administration of accounts, whose own address sends everybody home. Sign in as HR, then open `/dev/admin`. */
export function AdminAreaPage() {
  const show = oneOf(useLocalSearchParams()['show'], PAGES) ?? 'roles';
  return (
    <DockedPage>
      <AdminArea show={show} pathOf={pathOf} />
    </DockedPage>
  );
}
