/*
 * Builds the rows that HR features offer to the hub, from the role flags in the bootstrap body.
 * Owner, HR and manager get the two month rows, while the team row carries a target for the owner
 * alone.
 */
import { useMemo } from 'react';

import { type HubOffer, item } from '@/core/feature/area';
import { bootEmployee } from '@/core/feature/bootEmployee';
import { recordOf } from '@/core/feature/parse';
import { useBootstrapBody } from '@/core/feature/useBootstrapBody';
import type { ViewContext } from '@/core/format/viewContext';

import { HR_ATTENDANCE_PATH, HR_MONITORING_PATH, OWNER_TEAM_PATH } from './links';

/** The owner looks back on what was approved for his people; who leads field staff follows their month. */
export function useHrHub(ctx: ViewContext): HubOffer {
  const body = useBootstrapBody();
  const { is_owner: isOwner, is_hr: isHr, is_manager: isManager } = bootEmployee(recordOf(recordOf(body)['employee']));
  const leads = isOwner || isHr || isManager;
  return useMemo(() => {
    const row = (service: Omit<Parameters<typeof item>[1], 'tone'>) => item(ctx, { tone: 'blue', ...service });
    // For anyone else this returns an empty list, which the spreads below turn into no row at all.
    // The hr_admin row is still passed to item, with a null target.
    const month = (key: string, service: Pick<Parameters<typeof item>[1], 'icon' | 'title' | 'target'>) =>
      leads ? row({ key, crm: true, ...service }) : [];
    // isHr and isManager matter here only through `leads`, so the dependency list names that
    // instead.
    return {
      rows: {
        my_team: [
          ...month('hr_attendance', { icon: 'clock', title: 'hr.attendance', target: HR_ATTENDANCE_PATH }),
          ...month('hr_monitoring', { icon: 'chart', title: 'hr.monitoring', target: HR_MONITORING_PATH }),
        ],
        hr_admin: row({
          key: 'owner_team',
          icon: 'users',
          title: 'owner.team_title',
          target: isOwner ? OWNER_TEAM_PATH : null,
        }),
      },
    };
  }, [ctx, isOwner, leads]);
}
