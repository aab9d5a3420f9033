import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import { Composer } from './Composer';

export interface DraftHandle {
  focus(): void;
}

interface Props {
  ref?: Ref<DraftHandle>;
  /** What is in it at first. */
  initial?: string;
  placeholder: string;
  busy?: boolean;
  inCard?: boolean;
  onAsk: (question: string) => void;
}

/** A composer that keeps what is typed to itself: a key then draws this line again and none of the answers above. */
export function DraftComposer({ ref, initial = '', busy = false, onAsk, ...look }: Props) {
  const [draft, setDraft] = useState(initial);
  const input = useRef<TextInput>(null);
  useImperativeHandle(ref, () => ({ focus: () => input.current?.focus() }), []);
  return (
    <Composer
      {...look}
      inputRef={input}
      value={draft}
      busy={busy}
      onChange={setDraft}
      onSend={() => {
        const question = draft.trim();
        if (!question) return;
        setDraft('');
        onAsk(question);
      }}
    />
  );
}
