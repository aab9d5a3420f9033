import { useRouter } from 'expo-router';

import { useT } from '@/core/lang/useT';

import { usePoHome } from '../data/session';
import { PO_PATHS } from '../links';
import { type PoTab, poTabs } from '../model/rights';
import { TabStrip } from './Chip';

/** The views that the employee may see. Moving between them adds no history. */
export function PoTabs({ active }: { active: PoTab }) {
  const t = useT();
  const router = useRouter();
  const tabs = poTabs(usePoHome()).map((key) => ({ key, label: t(`po.tab_${key}`) }));
  if (tabs.length < 2) return null;
  return (
    <TabStrip filled items={tabs} value={active} onChange={(key) => key !== active && router.navigate(PO_PATHS[key])} />
  );
}
