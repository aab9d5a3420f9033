import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import { useSend } from '@/core/feature/useSend';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { confirmSigning } from '@/features/documents/signature';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { InFooter } from '@/ui/looks/collect/InFooter';
import { ConfirmSheet } from '@/ui/sheet/ConfirmSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import type { RqStatus } from '../../data/readers';
import { rt, type RqKey } from '../formats';
import { rqWrites } from '../writes';
import { NoteField } from './NoteField';
import { useSubmit } from './useSubmit';

interface Props {
  ctx: ViewContext;
  /** Of the request: decisions and withdrawals are sent below it. */
  path: string;
  request: { readonly status: RqStatus; readonly can_decide: boolean; readonly can_withdraw?: boolean };
  /** The body of an approval with this note. */
  approval: (note: string) => object;
  /** Why the approval cannot be sent yet: a text of the family. */
  problem?: RqKey | null;
  /** What the owner is about to give, above the buttons. */
  children?: ReactNode;
}

type Question = 'reject' | 'withdraw';

/** What can be done with a request that waits, and what became of it. */
export function RqActions({ ctx, path, request, approval, problem = null, children }: Props) {
  const t = rt(ctx);
  const [note, setNote] = useState('');
  // the question outlasts its sheet, which is still seen while it closes
  const [question, setQuestion] = useState<Question>('reject');
  const [isAsking, setIsAsking] = useState(false);
  const { send, notice } = useSubmit();
  const { busy, run } = useSend();
  const [end, setEnd] = useState<SendEnd | null>(null);
  /** What the last change makes of the request. */
  const [wanted, setWanted] = useState<RqStatus>('approved');
  const waits = request.status === 'pending';
  const isUnsure = end?.kind === 'unsure';
  // the line may fail between the change and the read that would show it, or lose the answer alone
  const isSent = end?.kind === 'done' || (isUnsure && request.status === wanted);
  const told = isUnsure && !waits ? t('err_changed') : notice;

  async function sendChange(change: OnlineWrite): Promise<void> {
    const now = await send(change);
    // pressed again, what has counted is refused: still only the answer was lost
    const isRepeated = isUnsure && now?.kind === 'refused' && now.failure.kind === 'conflict';
    if (!isRepeated) setEnd(now);
  }
  const submit = (change: OnlineWrite) => run(() => sendChange(change));
  /** An approval stands on paper with the owner's signature, so whoever holds the phone has to be the owner. */
  const approve = () =>
    run(async () => {
      setWanted('approved');
      if (await confirmSigning()) await sendChange(rqWrites.decide(path, approval(note)));
    });

  function ask(next: Question): void {
    setQuestion(next);
    setIsAsking(true);
  }
  function confirm(): void {
    setIsAsking(false);
    setWanted(question === 'withdraw' ? 'withdrawn' : 'rejected');
    const refusal = { approve: false, note: note.trim() || undefined };
    void submit(question === 'withdraw' ? rqWrites.withdraw(path) : rqWrites.decide(path, refusal));
  }

  const banner = told && !isSent ? <ErrorBanner text={told} /> : null;
  return (
    <>
      {isSent && (
        <Note
          tone={waits || request.status === 'approved' ? 'success' : 'ended'}
          text={t(waits ? 'saved' : `saved_${request.status}`)}
        />
      )}
      {request.can_decide && !isSent ? (
        <CardRow>
          <View style={styles.decision}>
            {children}
            <NoteField ctx={ctx} label="owner_note" note={note} onNote={setNote} />
            {banner}
            <InFooter>
              <View style={styles.decision}>
                {problem ? <Note tone="warning" text={t(problem)} /> : null}
                <View style={styles.buttons}>
                  <View style={styles.share}>
                    <GhostButton label={t('reject')} danger disabled={busy} onPress={() => ask('reject')} />
                  </View>
                  <View style={styles.share}>
                    <PulseCta
                      decides
                      label={t('approve')}
                      icon="check"
                      busy={busy}
                      disabled={problem !== null}
                      onPress={() => void approve()}
                    />
                  </View>
                </View>
              </View>
            </InFooter>
          </View>
        </CardRow>
      ) : (
        banner
      )}
      {request.can_withdraw && !isSent ? (
        <GhostButton label={t(busy ? 'sending' : 'withdraw')} danger disabled={busy} onPress={() => ask('withdraw')} />
      ) : null}
      <ConfirmSheet
        icon={question === 'withdraw' ? 'undo' : 'cross'}
        visible={isAsking}
        title={t(`${question}_title`)}
        body={t(`${question}_body`)}
        confirm={t(question)}
        cancel={tx(ctx, 'common.cancel') ?? ''}
        onConfirm={confirm}
        onClose={() => setIsAsking(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  decision: { gap: 10 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  share: { flexGrow: 1 },
});
