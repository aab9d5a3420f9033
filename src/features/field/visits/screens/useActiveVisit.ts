import { useEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';

import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import { useNav } from '@/core/feature/useNav';
import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';

import { changedAdoptionRows } from '../../base/adoptionPicks';
import { endWaitMs } from '../../base/visitRules';
import { untickedTasks, useClientTasks } from '../../client-file/clientTasks';
import { offlineProfile, useClientProfile } from '../../clientbook/clientProfile';
import { queueAdoption } from '../../clientbook/profileWrites';
import { knownClient, useClient } from '../../clientbook/useClient';
import { showCrmToast } from '../../kit/CrmToast';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { visitDonePath } from '../../links';
import type { CrmVisit } from '../../workday/crmVisit';
import { prewarmGps } from '../../workday/positions';
import { visitWrites, wasEndedBefore } from '../../workday/visitWrites';
import { callKindOf, missingCallRequirements, type Requirement, withDictation } from '../model/callForm';
import {
  doneFigures,
  END_REFUSALS,
  endFields,
  type EndRefusal,
  endRefusal,
  isProved,
  photoNeeded,
} from '../model/endOfVisit';
import { dictated, dropDraft, keepDraft, readDraft, type VisitDraft } from '../model/visitDraft';

const ABOVE_QUESTION = 90;

const following = <Body extends object>(write: OnlineWrite<Body>, hear: (end: SendEnd) => void): OnlineWrite<Body> => ({
  ...write,
  after(end) {
    write.after?.(end);
    hear(end);
  },
});

/** The form of a running visit, its checks and its end. */
export function useActiveVisit(visit: CrmVisit, visitKey: string) {
  const t = useT();
  const nav = useNav();
  const write = useFieldWrite('visit.errors.endTitle');
  const clientId = visit.client_id;
  const known = useClient(clientId);
  const file = useClientProfile(clientId);
  const { tasks } = useClientTasks(clientId);
  // a server that fails must not turn the form into that of another kind of client
  const [kept] = useState(() => ({ client: knownClient(clientId), profile: offlineProfile(clientId) }));
  const [client, profile] = [known.data ?? kept.client, file.data ?? kept.profile];
  const [draft, setDraft] = useState(() => readDraft(visitKey));
  const [sheet, setSheet] = useState<'far' | 'end' | null>(null);
  const [refusals, setRefusals] = useState<readonly EndRefusal[]>([]);
  const [marked, setMarked] = useState<readonly Requirement[]>([]);
  const [isDictating, setDictating] = useState(false);
  const [cards] = useState(() => new Map<Requirement, View | null>());
  const scroll = useRef<ScrollView>(null);
  const content = useRef<View>(null);

  const [ending, setEnding] = useState<'unsure' | 'done' | 'before' | null>(null);
  // an end whose answer was lost may have ended it: the next try finds out
  const isOpen = ending === 'unsure' || (ending === null && visit.status === 'in-progress');
  useEffect(() => {
    if (isOpen) keepDraft(draft);
  }, [draft, isOpen]);
  useEffect(
    () =>
      dictated.on((key, text) => {
        if (key === visitKey) setDraft((before) => ({ ...before, notes: withDictation(before.notes, text) }));
      }),
    [visitKey],
  );

  const kind = callKindOf(client?.client_type ?? visit.client?.client_type, profile?.kind);
  const ladder = profile?.adoption.filter(({ mine }) => mine) ?? [];
  const photo = photoNeeded(client?.first_visit === true, visit.metadata);
  const isPhotoTaken = isProved(photo, draft.photo);
  const isFarOpen = visit.metadata['far_start'] === true && !draft.isFarAnswered;
  const missing = missingCallRequirements(kind, draft);
  const mayEnd = () => isOpen && endWaitMs(visit.started_at) === 0;
  const scrollTo = (y: number) => scroll.current?.scrollTo({ y: Math.max(0, y), animated: true });

  function refuse(why: TextKey): void {
    haptics.play('warning');
    showCrmToast(t(why));
  }
  function check(): void {
    if (!mayEnd()) return;
    // the words would arrive after the visit has gone
    if (isDictating) return refuse('visit.dictating');
    const refusal = endRefusal({
      lacksPhoto: isPhotoTaken ? null : photo,
      isFarOpen,
      openTasks: untickedTasks(tasks).length,
      missing,
    });
    if (!refusal) {
      prewarmGps();
      return setSheet('end');
    }
    refuse(END_REFUSALS[refusal]);
    setRefusals([...refusals, refusal]);
    if (refusal === 'far') return setSheet('far');
    if (refusal !== 'answers') return scrollTo(0);
    setMarked(missing);
    const first = missing[0] && cards.get(missing[0]);
    if (first && content.current) first.measureLayout(content.current, (_, y) => scrollTo(y - ABOVE_QUESTION));
  }
  async function end(nextVisit: Date | null): Promise<void> {
    if (!mayEnd()) return;
    const [fields, rows] = [endFields(kind, draft, nextVisit), changedAdoptionRows(ladder, draft.picks)];
    const figures = { visitId: visitKey, ...doneFigures(visit, fields, client) };
    // also when nobody waits for it any more
    function after(result: SendEnd): void {
      if (result.kind === 'unsure') setEnding('unsure');
      if (result.kind === 'refused' && wasEndedBefore(result.failure)) setEnding('before');
      if (result.kind !== 'done') return;
      setEnding('done');
      dropDraft(visitKey);
      try {
        queueAdoption({ clientId, rows });
      } catch {
        showCrmToast(t('ladder.saveFailed'));
      }
    }
    const sent = await write.send(following(visitWrites.end({ visit, fields }), after));
    // what was corrected after a lost answer: the visit has ended, and takes it as any other change
    const isCorrected = sent?.kind === 'earlier';
    const last = isCorrected
      ? await write.send(following(visitWrites.update({ visitId: visitKey, ...fields }), after))
      : sent;
    if (last?.kind === 'done') nav.replace(visitDonePath(clientId, figures));
  }

  return {
    client: client ?? visit.client,
    kind,
    ladder,
    photo,
    isPhotoTaken,
    isFarOpen,
    draft,
    refusals,
    sheet,
    write,
    scroll,
    content,
    setSheet,
    setDictating,
    check,
    end: (nextVisit: Date | null) => void end(nextVisit),
    /** It had ended before this screen did so. */
    wasEnded: !isOpen && !write.busy && ending !== 'done',
    change: (change: Partial<VisitDraft>) => setDraft((before) => ({ ...before, ...change })),
    markOf: (key: Requirement) => ({
      missing: marked.includes(key) && missing.includes(key),
      ref: (card: View | null) => void cards.set(key, card),
    }),
  };
}
