import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { useT } from '@/core/lang/useT';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { useFieldUser } from '../../base/fieldUser';
import { Err, Hint } from '../../kit/captions';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { FileCard } from '../../kit/FileCard';
import { LabelledInput } from '../../kit/LabelledInput';
import { ReactionTriad } from '../../kit/ReactionTriad';
import { TextLink } from '../../kit/TextLink';
import { activeVisitPath } from '../../links';
import type { CrmVisit } from '../../workday/crmVisit';
import { withDictation } from '../model/callForm';
import { alreadyCorrected, canCorrectEnd } from '../model/endCorrection';
import { applyTemplate, callKindIn } from '../model/visitEdit';
import { CallRecord } from '../parts/CallRecord';
import { CorrectEndSheet } from '../parts/CorrectEndSheet';
import { PhotosCard } from '../parts/PhotosCard';
import { TemplateCard } from '../parts/TemplateCard';
import { VoiceNote } from '../parts/VoiceNote';
import { VisitCard } from '../VisitCard';
import { useVisitEdit } from './useVisitEdit';

/** One visit. Its representative alone may complete it. */
export function VisitDetail({ visit, visitKey }: { visit: CrmVisit; visitKey: string }) {
  const t = useT();
  const nav = useNav();
  const now = useNow();
  const { id: userId } = useFieldUser();
  const [isCorrecting, setCorrecting] = useState(false);

  const isViewing = useViewAs(({ active }) => active);
  const isOwn = visit.rep_id === userId && !isViewing;
  const mayEdit = isOwn && visit.status === 'completed';
  const isDoctor = visit.client?.client_type !== 'pharmacy' && callKindIn(visit.metadata) === 'doctor';
  const { form, isLeftOver, write, edit, close, handleSave } = useVisitEdit(visit, visitKey, mayEdit);

  return (
    <CrmPage title={t('visits.one')}>
      <CrmScroll>
        <VisitCard visit={visit} showRep={visit.rep_id !== userId} />
        {isOwn && visit.status === 'in-progress' && (
          <GlassCta
            label={t('doctor.resume')}
            onPress={() => nav.replace(activeVisitPath(visit.client_id, visitKey))}
          />
        )}
        <Hint text={alreadyCorrected(visit) && t('visits.correct.done')} />
        {mayEdit && canCorrectEnd(visit, userId, now) && (
          <TextLink icon="time-outline" label={t('visits.correct.title')} onPress={() => setCorrecting(true)} />
        )}
        {mayEdit && (
          <TemplateCard
            clientId={visit.client_id}
            isApplied={form?.hasTemplate === true}
            onApply={(template) => edit((before) => applyTemplate(before, template))}
          />
        )}
        {form ? (
          <FileCard icon="create-outline" title={t('visits.record')}>
            <LabelledInput
              multiline
              label={t('visits.productLines')}
              value={form.products}
              onChangeText={(products) => edit(() => ({ products }))}
            />
            {isDoctor && <ReactionTriad value={form.reaction} onChange={(reaction) => edit(() => ({ reaction }))} />}
            <LabelledInput
              multiline
              label={t('visit.notes')}
              value={form.notes}
              onChangeText={(notes) => edit(() => ({ notes }))}
            />
            <Hint text={isLeftOver && t('visits.leftOver')} tone="amber" />
            <Err text={write.notice} />
            <GlassCta label={t('visits.save')} disabled={write.busy} onPress={() => handleSave(form)} />
            <TextLink label={t('common.cancel')} tone="gray" onPress={close} />
          </FileCard>
        ) : (
          <CallRecord visit={visit} onEdit={mayEdit ? () => edit(() => ({})) : undefined} />
        )}
        {mayEdit && (
          <VoiceNote
            visitId={visitKey}
            onText={(text) => edit(({ notes }) => ({ notes: withDictation(notes, text) }))}
          />
        )}
        <PhotosCard visitId={visitKey} mayAdd={mayEdit} />
      </CrmScroll>
      <CorrectEndSheet visit={visit} visible={isCorrecting} onClose={() => setCorrecting(false)} />
    </CrmPage>
  );
}
