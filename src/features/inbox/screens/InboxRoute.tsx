import { useLocalSearchParams } from 'expo-router';

import { CATEGORY_ORDER } from '../model/inboxVM';
import { InboxScreen } from './InboxScreen';

const CHIPS: ReadonlySet<unknown> = new Set(['approvals', ...CATEGORY_ORDER]);

/** "/inbox?chip=payroll" opens on that chip, and each such link on a fresh list. */
export function InboxRoute() {
  const { chip = 'all' } = useLocalSearchParams<{ chip?: string }>();
  return <InboxScreen key={chip} initialChip={CHIPS.has(chip) ? chip : 'all'} />;
}
