import { Redirect } from 'expo-router';

import { PO_PATHS } from '@/features/purchasing/links';

export default function PoOwnerRoute() {
  return <Redirect href={PO_PATHS.today} />;
}
