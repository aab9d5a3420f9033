import { useState } from 'react';

import type { ChoiceOption } from '@/ui/form/Chips';
import { Drop } from '@/ui/read/Drop';
import { OptionSheet } from '@/ui/sheet/OptionSheet';
import { joinA11y } from '@/ui/text/joinA11y';

export interface Choice {
  /** What is chosen: "Year". */
  readonly title: string;
  /** The choice in force: "2026". */
  readonly label: string;
  readonly options: readonly ChoiceOption[];
}

/** A drop-down in a header: the choice in force, and the sheet with the others. */
export function ChoiceSheet({ title, label, options, onPick }: Choice & { onPick: (value: string) => void }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Drop label={label} a11y={joinA11y(title, label)} onPress={() => setOpen(true)} />
      <OptionSheet
        visible={isOpen}
        title={title}
        // by their places: two options may have one value
        options={options.map((option, at) => ({
          key: String(at),
          label: option.label,
          count: null,
          selected: option.selected,
        }))}
        onClose={() => setOpen(false)}
        onChoose={(at) => {
          setOpen(false);
          onPick(options[Number(at)]?.value ?? '');
        }}
      />
    </>
  );
}
