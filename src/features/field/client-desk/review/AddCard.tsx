/*
 * Shows a new client that waits for a decision, with its photos, facts, map and possible twins.
 * The card has two modes, switched by isLinking: one approves the client with an optional
 * corrected location, the other links it to a client that exists. Both share the DecideBar, whose
 * approve action changes with the mode while the refusal stays the same. All decisions leave
 * through decide, which adds the assignment's id.
 */
import { useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';

import { NameSearchPanel } from '../../client-file/NameSearchPanel';
import { type AssignmentDecision, decideAssignment } from '../../clientbook/decisions';
import { useSpecialityText } from '../../clientbook/useSpecialityName';
import { clientDisplayName } from '../../kit/clientWords';
import { IconRow } from '../../kit/IconRow';
import { TextLink } from '../../kit/TextLink';
import { photoSpot } from '../data/evidence';
import type { WaitingClient } from '../data/waitingClient';
import { kindName, metaLine, twinLine } from '../model/changeWords';
import { DecideBar } from './DecideBar';
import { PhotoStrip } from './PhotoStrip';
import { RepPinMap } from './RepPinMap';
import { RequestFacts } from './RequestFacts';
import { ReviewCard } from './ReviewCard';
import { SetLocationPanel, useCorrection } from './SetLocationPanel';

/** A new client: approved, refused, or linked to the client that it really is. */
export function AddCard({ ctx, client, focused }: { ctx: ViewContext; client: WaitingClient; focused: boolean }) {
  const { t } = ctx;
  // Held by the card and not by the panel, because linking takes SetLocationPanel off the screen
  // and approve needs the location as well. A correction made earlier is thus still there on
  // return.
  const correction = useCorrection();
  const specialityText = useSpecialityText();
  const { similar, photos, rep_at: repAt, pin } = client;
  const [isLinking, setLinking] = useState(false);
  // Shared by the radio rows and the name search, so a pick in one replaces a pick in the other.
  // It may therefore name a client that is not among the similar ones.
  const [twinId, setTwinId] = useState<string | null>(null);
  // Chosen once, so that the facts, the map and the correction panel speak of the same photo.
  const photo = photoSpot(photos);

  // Callers give only the action and its details. A refusal goes out as 'remove' with its reason,
  // in either mode.
  const decide = (decision: Omit<AssignmentDecision, 'assignmentId'>) =>
    decideAssignment({ ...decision, assignmentId: client.assignment_id });
  function toggleLinking(): void {
    // Each switch sets the choice anew, so a pick from an earlier round is not carried over. A
    // single similar client is chosen beforehand; with none or several the approver has to pick.
    setLinking(!isLinking);
    setTwinId(similar.length === 1 ? (similar[0]?.id ?? null) : null);
  }
  // Null as long as no twin is chosen, so DecideBar is given no action for linking.
  const link = twinId ? () => decide({ action: 'link_existing', twinId }) : null;
  // A correction that cannot be read blocks the approval, so the client is not approved without
  // the location that the approver meant to set.
  const approve = correction.isUnreadable ? null : () => decide({ action: 'approve', location: correction.location });
  return (
    <ReviewCard
      ctx={ctx}
      kind={client.kind}
      name={clientDisplayName(client, ctx.lang)}
      sub={metaLine([kindName(ctx, client.kind), specialityText(client.speciality), client.area])}
      clientId={client.client_id}
      from={client.requester}
      at={client.created_at}
      focused={focused}
    >
      <PhotoStrip photos={photos} />
      <RequestFacts {...client} repAt={repAt} photo={photo} accuracy={client.accuracy_m} />
      <RepPinMap rep={repAt} pin={pin} photo={photo} />
      {similar.map((twin) => (
        <IconRow
          key={twin.id}
          tone="amber"
          title={twinLine(t, twin, client.requester)}
          icon={isLinking ? (twin.id === twinId ? 'radio-button-on' : 'radio-button-off') : 'warning-outline'}
          role="radio"
          selected={twin.id === twinId}
          onPress={isLinking ? () => setTwinId(twin.id) : undefined}
        />
      ))}
      <TextLink icon="git-compare-outline" label={t('clientChange.isTwin')} open={isLinking} onPress={toggleLinking} />
      {isLinking ? (
        <NameSearchPanel exclude={client.client_id} value={twinId} onPick={setTwinId} />
      ) : (
        <SetLocationPanel correction={correction} rep={repAt} photo={photo} />
      )}
      <DecideBar
        label={isLinking ? t('clientChange.link') : undefined}
        approve={isLinking ? link : approve}
        reject={(reason) => decide({ action: 'remove', reason })}
      />
    </ReviewCard>
  );
}
