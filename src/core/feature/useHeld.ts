import { useState } from 'react';

import { useEmployeeTurn } from './perOwner';
import { useGate } from './useGate';

function createHold<Value>() {
  let seen: { readonly turn: object; readonly value: Value } | null = null;
  return (value: Value, isOpen: boolean, turn: object): Value => {
    if (isOpen) seen = { turn, value };
    return seen?.turn === turn ? seen.value : value;
  };
}

/**
 * The value, or while the app is locked the last one from before. A form reads its context and its record through it:
 * so it stays mounted with all that was typed, and the protected layout hides it.
 */
export function useHeld<Value>(value: Value): Value {
  const [hold] = useState(createHold<Value>);
  return hold(value, useGate() === 'open', useEmployeeTurn());
}
