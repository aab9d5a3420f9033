import type { ViewContext } from '@/core/format/viewContext';

import { emptyItem, errorItem, skeletonItem, type StateItem } from '../../reading/stateItem';
import { isOutOfScope } from '../data/useAssignments';
import type { ClientView, HitView, RepView, WaitingView } from './rows';

interface InRun {
  readonly first: boolean;
  readonly last: boolean;
}

export interface TargetView {
  readonly key: string;
  readonly employeeId: string;
  readonly name: string;
  readonly meta: string | null;
}

export type AssignmentItem =
  | StateItem
  | Readonly<
      { key: string } & (
        | { type: 'note' | 'title'; text: string }
        | ({ type: 'rep'; vm: RepView } & InRun)
        | ({ type: 'waiting'; vm: WaitingView } & InRun)
        | ({ type: 'client'; vm: ClientView } & InRun)
        | ({ type: 'hit'; vm: HitView } & InRun)
        | ({ type: 'target'; vm: TargetView } & InRun)
      )
    >;

/** One group of rows, drawn as slices of one card. */
export const runOf = <const Type extends string, View extends object>(
  type: Type,
  vms: readonly (View & { readonly key: string })[],
) => vms.map((vm, at) => ({ type, key: vm.key, vm, first: at === 0, last: at === vms.length - 1 }));

/** For those who may look at the lists, but change none. */
export const seeOnlyItem = (ctx: ViewContext): AssignmentItem => ({
  type: 'note',
  key: 'note',
  text: ctx.t('field.assign_see_only'),
});

interface Query {
  readonly error: Error | null;
  readonly data: unknown;
}

/** What stands in the list while there is nothing to show; null once there is. */
export function stateItems(ctx: ViewContext, { error, data }: Query): StateItem[] | null {
  if (data !== undefined) return null;
  if (!error) return [skeletonItem('skeleton', 3)];
  if (!isOutOfScope(error)) return [errorItem('error', ctx.t('field.assign_load_failed'))];
  return [
    emptyItem('gone', ctx.t('field.assign_gone_title'), { icon: 'alert', body: ctx.t('field.assign_gone_body') }),
  ];
}

interface Pages {
  readonly isFetchingNextPage: boolean;
  readonly isFetchNextPageError: boolean;
}

/** The end of a list that is read in pages. */
export function pageItems(ctx: ViewContext, { isFetchingNextPage, isFetchNextPageError }: Pages): StateItem[] {
  if (isFetchingNextPage) return [skeletonItem('page', 1)];
  return isFetchNextPageError ? [errorItem('page', ctx.t('field.assign_load_failed'))] : [];
}
