import { useState } from 'react';

import { joinNames } from '@/core/format/joined';
import { GhostButton } from '@/ui/button/GhostButton';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import { Chip } from '../../kit/Chip';
import { Meta } from '../../kit/PoText';
import { usePoCtx } from '../../kit/usePoCtx';
import type { CountedTab } from '../../model/brand';

interface Props<Key extends string> {
  label: string;
  options: readonly CountedTab<Key>[];
  chosen: readonly (Key | null)[];
  onChoose: (key: Key) => void;
  multiple?: boolean;
  /** What stands in for options that are not there. */
  lacking?: string | null;
}

/** A pill that tells what is chosen, and opens the choices. */
export function Chooser<Key extends string>({
  label,
  options,
  chosen,
  onChoose,
  multiple = false,
  lacking,
}: Props<Key>) {
  const { t, lang } = usePoCtx();
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  const value = joinNames(
    options.map((option) => chosen.includes(option.key) && option.label),
    lang,
  );
  return (
    <>
      <Chip label={value ? `${label}: ${value}` : label} selected={value !== ''} onPress={() => setIsOpen(true)} />
      <OptionSheet
        visible={isOpen}
        title={label}
        multiple={multiple}
        options={options.map((option) => ({ ...option, count: null, selected: chosen.includes(option.key) }))}
        onChoose={(key) => {
          onChoose(key as Key);
          if (!multiple) close();
        }}
        onClose={close}
        footer={
          options.length === 0 ? <Meta>{lacking}</Meta> : multiple && <GhostButton label={t('po.ok')} onPress={close} />
        }
      />
    </>
  );
}
