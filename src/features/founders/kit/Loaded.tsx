import type { ReactNode } from 'react';

import type { CachedRead } from '@/core/feature/useCachedRead';

import { BoardSkeleton } from './BoardSkeleton';
import { LoadError } from './LoadError';

interface Props<Data> {
  read: CachedRead<Data>;
  failed: string;
  notFound?: string;
  children: (data: Data) => ReactNode;
}

/** The states of a read. A refresh that failed is told above the data, which stays. */
export function Loaded<Data>({ read, children, ...texts }: Props<Data>) {
  const { data, error, refetch } = read;
  if (data === undefined && !error) return <BoardSkeleton />;
  return (
    <>
      {error && <LoadError error={error} onRetry={() => void refetch()} {...texts} />}
      {data !== undefined && children(data)}
    </>
  );
}
