import { type ComponentType, createContext, type ReactNode } from 'react';

export interface PinProps {
  row: { readonly key: string; readonly title: string; readonly pinned: boolean };
}

/** What can be asked for can go on Today. The shortcuts stand above the requests, so the route hands them in. */
export interface RequestPins {
  readonly pinned: readonly string[];
  /** Pins or unpins a card by its key; null where nothing can be pinned. */
  readonly toggle: ((key: string) => void) | null;
  readonly Pin: ComponentType<PinProps>;
  /** Lies over the page. */
  readonly over: ReactNode;
}

export const PinContext = createContext<RequestPins | null>(null);
