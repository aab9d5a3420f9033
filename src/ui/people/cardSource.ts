import { createContext, use } from 'react';

/** What the account's photo needs of the digital card. */
export interface CardSource {
  read():
    | { readonly gated: true }
    | {
        readonly gated: false;
        /** Whether the server gives this employee a card. */
        readonly served: boolean;
        readonly saved: { readonly card: { readonly photo_url: string | null } } | null;
      };
  subscribe(listener: () => void): () => void;
  /** Never rejects. */
  refresh(): Promise<unknown>;
}

let appSource: CardSource = {
  read: () => ({ gated: true }),
  subscribe: () => () => undefined,
  refresh: async () => undefined,
};

/** The area of the digital card stands above this folder; the shell makes it known at start-up. */
export function setCardSource(source: CardSource): void {
  appSource = source;
}

interface CardEnv {
  readonly source: CardSource;
  /** A preview: nothing is asked of the server. */
  readonly inert: boolean;
}

/** What a preview shows in place of the signed-in employee's card. */
export const CardSourceContext = createContext<CardEnv | null>(null);

export const useCardSource = (): CardEnv => use(CardSourceContext) ?? { source: appSource, inert: false };
