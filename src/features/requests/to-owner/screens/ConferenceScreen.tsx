import { Fragment } from 'react';

import { useNav } from '@/core/feature/useNav';
import { isolate } from '@/core/format/bidi';
import { formatDate } from '@/core/format/dates';
import type { ViewContext } from '@/core/format/viewContext';
import { filePath } from '@/ui/files/filePath';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { iqd as amountText } from '@/ui/looks/collect/collectText';

import { confFileKind, sizeText } from '../conference';
import type { ConfDetail } from '../data/confRecords';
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
  const isOneDay = d.starts_on === d.ends_on;
  return (
    <>
      <RqHead
        ctx={ctx}
        request={d}
        title={d.title}
        sub={d.place}
        note={d.note}
        facts={[
          [t('brand'), d.brand],
          [t(isOneDay ? 'day' : 'first_day'), formatDate(d.starts_on, ctx.lang)],
          [t('last_day'), isOneDay ? null : formatDate(d.ends_on, ctx.lang)],
          [t('amount'), amountText(ctx, d.amount_iqd)],
        ]}
      />
      {budget ? <BudgetBox ctx={ctx} d={{ ...d, budget }} /> : null}
      {d.files.length ? (
        <Card>
          {d.files.map(({ file_id: id, mime, size }, at) => {
            const kind = confFileKind(mime);
            const name = t(`file_${kind}_n`, { n: isolate(String(at + 1)) });
            return (
              <Fragment key={id}>
                {at > 0 && <Divider />}
                <Row
                  tile="stone"
                  icon={kind === 'pdf' ? 'doc' : 'image'}
                  title={name}
                  meta={size > 0 ? isolate(sizeText(size)) : null}
                  target={filePath(id, name)}
                  onOpen={open}
                />
              </Fragment>
            );
          })}
        </Card>
      ) : null}
      <RqActions ctx={ctx} path={rqPath('conf', d.id)} request={d} approval={approval} />
    </>
  );
}
