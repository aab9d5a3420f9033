import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { useLanguage, useT } from '@/core/lang/useT';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { nextPickedStage } from '../../base/adoptionPicks';
import { useFieldUser } from '../../base/fieldUser';
import { ClientTasksCard } from '../../client-file/ClientTasksCard';
import { clientDisplayName } from '../../kit/clientWords';
import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Elapsed } from '../../kit/Elapsed';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { LabelledInput } from '../../kit/LabelledInput';
import { look } from '../../kit/look';
import { Notice } from '../../kit/Notice';
import { Onward } from '../../kit/Onward';
import { useRouteParams } from '../../kit/useRouteParams';
import { visitDetailPath } from '../../links';
import type { CrmVisit } from '../../workday/crmVisit';
import { WorkDayBar } from '../../workday/WorkDayBar';
import { useCloseCallWatch } from '../data/useCloseCallWatch';
import { AdoptionLadderCard } from '../form/AdoptionLadderCard';
import { CallQuestions } from '../form/CallQuestions';
import { NoteMicButton } from '../form/NoteMicButton';
import { Question } from '../form/Question';
import { leftOverDraft } from '../model/visitDraft';
import { EndButton } from '../parts/EndButton';
import { EndSheet } from '../parts/EndSheet';
import { FarStartSheet } from '../parts/FarStartSheet';
import { ProofPhoto } from '../parts/ProofPhoto';
import { useActiveVisit } from './useActiveVisit';
import { VisitDetail } from './VisitDetail';
import { WithVisit } from './WithVisit';

function ActiveVisit({ visit, visitKey }: { visit: CrmVisit; visitKey: string }) {
  const t = useT();
  const nav = useNav();
  const lang = useLanguage();
  const { scroll, content, draft, change, kind, photo, refusals, ...call } = useActiveVisit(visit, visitKey);
  const name = isolateText(clientDisplayName(call.client ?? {}, lang)) || t('visits.one');
  const closeSheet = () => call.setSheet(null);
  useCloseCallWatch(visitKey, visit, name);

  if (call.wasEnded) {
    return (
      <CrmPage title={name}>
        <CrmScroll>
          <Notice text={t(leftOverDraft(visitKey) ? 'visit.endedMeanwhile' : 'visit.alreadyEnded')} />
          <GlassCta dark label={t('visit.done.details')} onPress={() => nav.replace(visitDetailPath(visitKey))} />
        </CrmScroll>
      </CrmPage>
    );
  }
  return (
    <CrmPage
      title={name}
      sub={t('visit.running')}
      end={<Elapsed startedAt={visit.started_at} />}
      footer={<EndButton startedAt={visit.started_at} pending={call.write.busy} onPress={call.check} />}
    >
      <CrmScroll ref={scroll}>
        <View ref={content} collapsable={false} style={look.stack}>
          {photo && (
            <ProofPhoto
              kind={photo}
              visitId={visitKey}
              isTaken={call.isPhotoTaken}
              missing={refusals.includes(photo)}
              onTaken={() => change({ photo })}
            />
          )}
          {/* the photo comes first: it is the proof of a wrong pin */}
          {call.isFarOpen && call.isPhotoTaken && (
            <FileCard>
              <IconRow
                icon="warning"
                tone={refusals.includes('far') ? 'red' : 'amber'}
                title={t('visitRules.far.title')}
                sub={t('visitRules.far.requiredToEnd')}
                end={<Onward />}
                onPress={() => call.setSheet('far')}
              />
            </FileCard>
          )}
          <ClientTasksCard clientId={visit.client_id} missing={refusals.includes('tasks')} />
          <CallQuestions kind={kind} clientId={visit.client_id} form={draft} onChange={change} markOf={call.markOf} />
          <Question title={t('visit.notes')} {...call.markOf('notes')}>
            <LabelledInput
              inside
              multiline
              label={t('visit.notesHint')}
              value={draft.notes}
              onChangeText={(notes) => change({ notes })}
            />
            <NoteMicButton visitKey={visitKey} onBusy={call.setDictating} />
          </Question>
          <AdoptionLadderCard
            rows={call.ladder}
            picked={draft.picks}
            onTap={(id, tapped, shown) => change({ picks: { ...draft.picks, [id]: nextPickedStage(shown, tapped) } })}
          />
          <WorkDayBar variant="pill" />
        </View>
      </CrmScroll>
      <FarStartSheet
        visitId={visitKey}
        visible={call.sheet === 'far'}
        onClose={closeSheet}
        onAnswered={() => {
          change({ isFarAnswered: true });
          closeSheet();
        }}
      />
      <EndSheet visible={call.sheet === 'end'} onClose={closeSheet} write={call.write} onEnd={call.end} />
    </CrmPage>
  );
}

export function ActiveVisitScreen() {
  const { id: userId } = useFieldUser();
  const isViewing = useViewAs(({ active }) => active);
  return (
    <WithVisit id={useRouteParams()('visitId')}>
      {(visit, visitKey) =>
        visit.rep_id === userId && !isViewing ? (
          <ActiveVisit key={visitKey} visit={visit} visitKey={visitKey} />
        ) : (
          <VisitDetail visit={visit} visitKey={visitKey} />
        )
      }
    </WithVisit>
  );
}
