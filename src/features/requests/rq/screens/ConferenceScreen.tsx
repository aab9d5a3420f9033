import { useNav } from '@/core/feature/useNav';
import { dateRange } from '@/core/format/days';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/collect/CardRow';
import { iqd as amountText } from '@/ui/collect/collectText';
import { SectionHead } from '@/ui/collect/SectionHead';
import { filePath } from '@/ui/files/filePath';
import { GhostButton } from '@/ui/pulse/GhostButton';

import { confFileKind, sizeText } from '../conference';
import type { ConfDetail } from '../confRecords';
import { rt } from '../formats';
import { BudgetBox } from '../parts/BudgetBox';
import { RqActions } from '../parts/RqActions';
import { RqHead } from '../parts/RqHead';
import { RqPage, type RqScroll } from '../parts/RqPage';
import { rqPath, useConfDetail } from '../reads';

/** One request to pay for a conference. */
export function ConferenceScreen({ id, scroll }: { id: string; scroll?: RqScroll }) {
  return (
    <RqPage scroll={scroll} title="conference_title" query={useConfDetail(id)}>
      {(d, ctx) => <Detail ctx={ctx} d={d} />}
    </RqPage>
  );
}

const approval = (note: string) => ({ approve: true, note: note.trim() || undefined });

function Detail({ ctx, d }: { ctx: ViewContext; d: ConfDetail }) {
  const t = rt(ctx);
  const { open } = useNav();
  const { budget } = d;
  return (
    <>
      <RqHead
        ctx={ctx}
        request={d}
        title={d.title}
        note={d.note}
        facts={[
          [t('brand'), d.brand],
          [t('place'), d.place],
          [t('days'), dateRange(ctx.t, d.starts_on, d.ends_on)],
          [t('amount'), amountText(ctx, d.amount_iqd)],
        ]}
      />
      {budget ? <BudgetBox ctx={ctx} d={{ brand: d.brand, budget }} /> : null}
      {d.files.length ? (
        <CardRow>
          <SectionHead title={t('files')} />
          {d.files.map(({ file_id: id, mime, size, position }) => {
            const name = `${t(`file_${confFileKind(mime)}`)} ${position}`;
            const label = [name, sizeText(size)].filter(Boolean).join(' · ');
            return <GhostButton key={id} label={label} icon="doc" onPress={() => open(filePath(id, name))} />;
          })}
        </CardRow>
      ) : null}
      <RqActions ctx={ctx} path={rqPath('conf', d.id)} request={d} approval={approval} />
    </>
  );
}
