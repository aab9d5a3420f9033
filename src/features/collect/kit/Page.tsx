import type { ComponentProps } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { CollectPage, type PageQuery } from '@/ui/looks/collect/CollectPage';

import { COLLECT_PATH } from '../links';

type FrameProps<Data> = ComponentProps<typeof CollectPage<Data>>;

const GAP = { gap: 12, paddingTop: 4 };
const collectScroll: FrameProps<unknown>['scroll'] = (slot) => <DockScrollView {...slot} contentContainerStyle={GAP} />;

/** For a page that reads nothing. */
export const ALWAYS_READY: PageQuery<true> = {
  data: true,
  error: null,
  isError: false,
  isLoading: false,
  isRefetching: false,
  refetch: () => undefined,
};

export function Page<Data>({
  back = COLLECT_PATH,
  scroll = collectScroll,
  ...frame
}: Omit<FrameProps<Data>, 'ctx' | 'scroll'> & Partial<Pick<FrameProps<Data>, 'scroll'>>) {
  return <CollectPage ctx={useCtx(useNow())} back={back} scroll={scroll} {...frame} />;
}
