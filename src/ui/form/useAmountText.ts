import { useState } from 'react';

import { toLatinDigits } from '@/core/format/bidi';
import { groupThousands } from '@/core/format/numbers';
import { readWhole } from '@/core/format/typed';

/** Whether `longer` is `shorter` with one run put in somewhere, and that run is `allowed`. */
function differsBy(shorter: string, longer: string, allowed: RegExp): boolean {
  let at = 0;
  while (at < shorter.length && shorter[at] === longer[at]) at += 1;
  const end = at + longer.length - shorter.length;
  return end > at && longer.slice(end) === shorter.slice(at) && allowed.test(longer.slice(at, end));
}

/**
 * The text of an amount field of any look. It is never rewritten under the caret, which would send the next digit to the
 * wrong place: the commas come when the field is left. `value` is digits, or what was typed if that is more than digits.
 */
export function useAmountText(value: string, onChange: (text: string) => void) {
  const [typing, setTyping] = useState<{ readonly text: string; readonly value: string } | null>(null);
  const amount = readWhole(value);
  const grouped = amount === null ? null : groupThousands(String(amount));
  const text = typing?.value === value ? typing.text : (grouped ?? value);

  function onChangeText(raw: string) {
    const typed = toLatinDigits(raw);
    // the commas of a number that was whole say nothing, wherever a digit more or less has pushed them
    const wasWhole = amount !== null && /^[\d,]+$/.test(text);
    const isSameKind = wasWhole && (differsBy(text, typed, /^\d+$/) || differsBy(typed, text, /./));
    const next = isSameKind ? typed.replace(/,/g, '') : typed;
    setTyping({ text: typed, value: next });
    onChange(next);
  }

  return {
    input: { value: text, onChangeText, onBlur: () => setTyping(null) },
    /** The amount with its commas, while the field shows it otherwise. */
    readBack: grouped === text ? null : grouped,
    isUnreadable: amount === null && value.trim() !== '',
  };
}
