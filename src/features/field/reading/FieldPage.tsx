import type { ReactNode } from 'react';

import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';

import type { ShownRead } from './FieldAge';
import type { FieldServed } from './fieldServed';
import type { Base } from './useBase';

interface Props {
  base: Base;
  needs: keyof FieldServed;
  reads?: readonly Pick<ShownRead, 'status'>[];
  title: string;
  trailing?: ReactNode;
  /** Under the title; it stays in view while the list scrolls. */
  filters?: ReactNode;
  children: ReactNode;
}

/** The frame of a field report. It is empty behind the lock, and sends home whoever the report is not for. */
export function FieldPage({ base, needs, reads, title, trailing, filters, children }: Props) {
  const { fc, ctx, nav, served } = base;
  if (fc.gated) return null;
  if (!served[needs] || reads?.some(({ status }) => status === 'hidden' || status === 'forbidden'))
    return <LeaveHome />;
  return (
    <Frame>
      <Header ctx={ctx} title={title} onBack={() => nav.back()} trailing={trailing}>
        {filters}
      </Header>
      {children}
    </Frame>
  );
}
