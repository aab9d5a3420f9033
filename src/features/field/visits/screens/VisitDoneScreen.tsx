import { useNav } from '@/core/feature/useNav';
import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { CountStrip } from '../../kit/CountStrip';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Notice } from '../../kit/Notice';
import { reactionBucket } from '../../kit/reaction';
import { useRouteParams } from '../../kit/useRouteParams';
import { MYDAY_PATH, visitDetailPath } from '../../links';

/** From its address alone, which somebody may have typed: what cannot be read is left out. */
export function VisitDoneScreen() {
  const t = useT();
  const nav = useNav(false, MYDAY_PATH);
  const param = useRouteParams();
  const valid = (name: string, form: RegExp) => (form.test(param(name)) ? param(name) : null);
  const reaction = reactionBucket(Number(valid('reaction', /^[135]$/)));
  const [inFence, approver, visitId] = [valid('inFence', /^[01]$/), param('approver'), param('visitId')];
  const counts = [
    { label: t('visit.done.length'), value: valid('elapsed', /^\d{2,}:\d\d:\d\d$/) ?? '—' },
    { label: t('visit.done.products'), value: valid('productsCount', /^\d+$/) ?? '—' },
  ];
  const footer = (
    <>
      {visitId !== '' && (
        <GlassCta dark label={t('visit.done.details')} onPress={() => nav.replace(visitDetailPath(visitId))} />
      )}
      <GlassCta label={t('visit.done.next')} onPress={() => nav.back()} />
    </>
  );
  return (
    <CrmPage title={t('visit.done.title')} footer={footer}>
      <CrmScroll>
        <CountStrip counts={counts} />
        <FileCard>
          <IconRow icon="checkmark-circle" tone="green" title={t('visit.done.saved')} sub={t('visit.done.savedSub')} />
          {reaction && (
            <IconRow
              icon="chatbubble-outline"
              tone="blue"
              title={t('visit.reaction')}
              sub={t(`call.reaction.${reaction}`)}
            />
          )}
          {inFence && (
            <IconRow
              icon="location"
              tone={inFence === '1' ? 'green' : 'amber'}
              title={t(inFence === '1' ? 'visit.done.inside' : 'visit.done.outside')}
            />
          )}
        </FileCard>
        {param('outside') === '1' && (
          <Notice
            warn
            text={approver ? t('visit.done.offListBy', { name: isolate(approver) }) : t('visit.done.offList')}
          />
        )}
      </CrmScroll>
    </CrmPage>
  );
}
