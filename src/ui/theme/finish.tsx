import { createContext, use, type PropsWithChildren } from 'react';

import { tokens } from './tokens';

export type Choice = 'trust' | 'claim' | 'stone';

/** The look of a subtree: raised and warm by default, plain and quiet inside a `FlatFinish`. */
export interface Finish {
  readonly flat: boolean;
  readonly choice: Choice;
}

/** What fills a selected chip and a completed step, by the choice of the finish. */
export const CHOICE_FILL: Readonly<Record<Choice, string>> = {
  trust: tokens.tone.trust.fg,
  claim: tokens.flat.claimChip,
  stone: tokens.tone.stone.fg,
};

// one object for each choice, so that readers are not drawn again for an equal finish
const FLAT: Readonly<Record<Choice, Finish>> = {
  trust: { flat: true, choice: 'trust' },
  claim: { flat: true, choice: 'claim' },
  stone: { flat: true, choice: 'stone' },
};

const FinishContext = createContext<Finish>({ flat: false, choice: 'trust' });

export function FlatFinish({ choice = 'trust', children }: PropsWithChildren<{ choice?: Choice }>) {
  return <FinishContext value={FLAT[choice]}>{children}</FinishContext>;
}

export const useFinish = (): Finish => use(FinishContext);
