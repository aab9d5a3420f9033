import { type ReactNode, useState } from 'react';
import { View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/collect/CardRow';
import { ConfirmSheet } from '@/ui/pick/ConfirmSheet';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { ErrorBanner } from '@/ui/shared/ErrorBanner';
import { FieldLabel } from '@/ui/shared/FieldLabel';
import { Note } from '@/ui/shared/Note';
import { TextArea } from '@/ui/shared/TextArea';

import { rt } from '../formats';
import type { RqStatus } from '../readers';
import { PaperCard } from './PaperCard';
import { usePaper } from './usePaper';
import { useSubmit } from './useSubmit';

const NOTE_MAX = 1000;

interface Props<Paper> {
  ctx: ViewContext;
  /** Of the request: decisions and withdrawals are sent below it. */
  path: string;
  request: { readonly status: RqStatus; readonly can_decide: boolean; readonly can_withdraw?: boolean };
  /** The body of an approval with this note. */
  approval: (note: string) => unknown;
  /** Why the approval cannot be sent yet: a text of the family. */
  problem?: string | null;
  /** What the owner can change in the request. */
  children?: ReactNode;
  /** Printed once the request is approved. */
  paper?: { readonly data: Paper | undefined; readonly html: (paper: Paper) => string };
}

const NO_PAPER = { data: undefined, html: () => '' };

type Question = 'reject' | 'withdraw';

/** Everything that can be done with a request, at the end of its page. */
export function RqActions<Paper extends { readonly number: string }>(props: Props<Paper>) {
  const { ctx, path, request, approval, problem = null, children, paper } = props;
  const t = rt(ctx);
  const [note, setNote] = useState('');
  const [question, setQuestion] = useState<Question | null>(null);
  const { submit, busy, errorKey, setErrorKey } = useSubmit();
  const { html, data } = paper ?? NO_PAPER;
  const output = usePaper(data, html, (hasFailed) => setErrorKey(hasFailed ? 'err_generic' : null));
  const ask = question ?? 'reject';

  function confirm(): void {
    setQuestion(null);
    const answer = { approve: false, note: note.trim() || undefined };
    void (ask === 'reject' ? submit(`${path}/decide`, answer) : submit(`${path}/withdraw`, {}));
  }

  return (
    <>
      {children}
      {errorKey ? <ErrorBanner text={t(errorKey)} /> : null}
      {request.can_decide ? (
        <CardRow>
          <View>
            <FieldLabel label={t('owner_note')} optional={t('optional')} />
            <TextArea value={note} onChange={(text) => setNote(text.slice(0, NOTE_MAX))} label={t('owner_note')} />
          </View>
          {problem ? <Note tone="warning" text={t(problem)} /> : null}
          <PulseCta
            label={t('approve')}
            icon="check"
            busy={busy}
            disabled={problem !== null}
            onPress={() => void submit(`${path}/decide`, approval(note), { sign: true })}
          />
          <GhostButton label={t('reject')} danger disabled={busy} onPress={() => setQuestion('reject')} />
        </CardRow>
      ) : null}
      {request.can_withdraw ? (
        <GhostButton label={t('withdraw')} danger disabled={busy} onPress={() => setQuestion('withdraw')} />
      ) : null}
      {paper && request.status === 'approved' ? <PaperCard ctx={ctx} {...output} /> : null}
      <ConfirmSheet
        visible={question !== null}
        title={t(`${ask}_title`)}
        body={t(`${ask}_body`)}
        confirm={t(ask)}
        cancel={tx(ctx, 'common.cancel') ?? ''}
        onConfirm={confirm}
        onClose={() => setQuestion(null)}
      />
    </>
  );
}
