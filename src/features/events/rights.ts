import { listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

import { POST_ACTIVITIES_CAPABILITY } from './links';

export interface OwnBrand {
  readonly id: string;
  readonly name: BilingualName;
}

export interface EventsBootstrap {
  readonly capabilities: readonly string[];
  readonly employeeId: string | null;
  /** May save an event without a brand. */
  readonly fullReach: boolean;
  readonly ownBrands: readonly OwnBrand[];
}

function brandOf(value: unknown): OwnBrand | null {
  const [id, name] = [textOf(recordOf(value)['id']), wordsOf(recordOf(value)['name'])];
  return id && name ? { id, name } : null;
}

export function parseEventsBootstrap(body: unknown): EventsBootstrap {
  const { employee, served_capabilities: capabilities } = recordOf(body);
  const { employee_id: id, is_owner: isOwner, role_code: role, brands } = recordOf(employee);
  return {
    capabilities: listOf(capabilities, textOf),
    employeeId: textOf(id),
    fullReach: isOwner === true || role === 'owner' || role === 'admin',
    ownBrands: listOf(brands, brandOf),
  };
}

type Capabilities = readonly string[] | null | undefined;

export type EventsServed = Readonly<Record<'view' | 'manage' | 'compliance', boolean>>;
export type ActivitiesServed = Readonly<Record<'post' | 'approve', boolean>>;

/** Without "events.view" the others count for nothing. */
export function eventsServed(capabilities: Capabilities): EventsServed {
  const has = (name: string) => [name, 'events.view'].every((each) => capabilities?.includes(each));
  return { view: has('events.view'), manage: has('events.manage'), compliance: has('events.compliance') };
}

export const activitiesServed = (capabilities: Capabilities): ActivitiesServed => ({
  post: capabilities?.includes(POST_ACTIVITIES_CAPABILITY) ?? false,
  approve: capabilities?.includes('activities.approve') ?? false,
});

export const anyActivities = ({ post, approve }: ActivitiesServed): boolean => post || approve;
