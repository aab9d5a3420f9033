import { placeOf, type PushOptions } from '@/core/nav/links';
import { parsePushData } from '@/core/nav/pushData';
import { capabilityOfKind } from '@/features/design/links';
import { TARGETS_V2_CAPABILITY } from '@/features/sales/links';
import { LEARN_CAPABILITY } from '@/features/training/links';

import type { InboxBootstrap } from '../data/inboxBootstrap';
import type { InboxItem } from '../data/inboxItems';

/** Where this employee's notifications may lead. */
export interface ServedFeatures {
  readonly collections: readonly string[] | null;
  readonly targetsV2: boolean;
  readonly tapper: PushOptions;
}

export const f3For = (
  { served_collections: collections, served_capabilities: capabilities }: InboxBootstrap,
  tapper: PushOptions,
): ServedFeatures => ({ collections, targetsV2: capabilities?.includes(TARGETS_V2_CAPABILITY) ?? false, tapper });

/** A page about something that the phone does not get would be empty. */
const NEEDED: readonly (readonly [kinds: string, collection: string])[] = [
  ['payslip.', 'payslips'],
  ['document.', 'documents'],
  ['news.', 'news'],
  ['field.flag_', 'visit_flags'],
];

/** The page behind a notification, by the table that also leads a tapped push. Null when there is none. */
export function routeForItem(
  kind: string,
  entityRef: string | null,
  { collections, tapper }: ServedFeatures,
  params: InboxItem['params'] = {},
): string | null {
  const [, needed] = NEEDED.find(([kinds]) => kind.startsWith(kinds)) ?? [];
  if (needed && collections && !collections.includes(needed)) return null;
  const capability = kind.startsWith('training.') ? LEARN_CAPABILITY : capabilityOfKind(kind);
  if (capability && !tapper.serves(capability)) return null;
  const push = parsePushData({ ...params, kind, entity_ref: entityRef, silent: false });
  return push && placeOf(push, tapper);
}
