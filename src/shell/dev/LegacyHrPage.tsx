import { useLocalSearchParams } from 'expo-router';

import { oneOf } from '@/core/feature/parse';
import { withQuery } from '@/core/net/paths';
import { LegacyHr } from '@/features/hr/LegacyHr';
import type { HrPage } from '@/features/hr/links';

import { DockedPage } from './DockedPage';

const PAGES = ['inbox', 'payroll', 'employee', 'payslip'] as const;
const pathOf = (page: HrPage): string => withQuery('/dev/legacy-hr', { ...page });

/** The HR pages of the older sign-in, which no session reaches. Sign in as HR, then open `/dev/legacy-hr?show=payroll`. */
export function LegacyHrPage() {
  const show = oneOf(useLocalSearchParams()['show'], PAGES) ?? 'inbox';
  return (
    <DockedPage>
      <LegacyHr show={show} pathOf={pathOf} />
    </DockedPage>
  );
}
