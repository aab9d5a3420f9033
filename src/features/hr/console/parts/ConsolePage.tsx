import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';

import type { CachedRead } from '@/core/feature/useCachedRead';
import type { ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBodyOf } from '@/ui/read/ReadBody';
import { readFaceOf } from '@/ui/read/readFaceOf';

export interface PageRow {
  readonly key: string;
  readonly node: ReactElement;
}

interface Props<Data> {
  ctx: ViewContext;
  title: string;
  onBack: () => void;
  read: CachedRead<Data>;
  rows: (data: Data) => readonly PageRow[];
  trailing?: ReactNode;
  /** Filters and steps, which stay in view. */
  children?: ReactNode;
}

/** A page of the console: one read, and the rows made of it. */
export function ConsolePage<Data>({ ctx, title, onBack, read, rows, trailing, children }: Props<Data>) {
  const face = readFaceOf(read, useIsOnline());
  const items = read.data === undefined ? null : rows(read.data);
  return (
    <Frame>
      <Header ctx={ctx} title={title} onBack={onBack} trailing={trailing}>
        {children}
      </Header>
      <ReadBodyOf ctx={ctx} read={face} items={items} notFound="card" drawItem={draw} />
    </Frame>
  );
}

const draw = ({ node }: PageRow) => <View style={{ paddingBottom: 10 }}>{node}</View>;
