import { useState } from 'react';

import { readWhole } from '@/core/format/typed';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { MultiChips } from '@/ui/form/MultiChips';
import { SwitchRow } from '@/ui/form/SwitchRow';
import { fmt } from '@/ui/looks/collect/collectText';

import type { DebtFilters } from '../data/accountList';
import type { DebtsData } from '../data/accountReads';
import { MoneyField, NoteField } from '../kit/fields';
import { RangeCalendar } from '../kit/RangeCalendar';
import { type SheetProps, Shell } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';

interface Props extends SheetProps {
  filters: DebtFilters;
  options: DebtsData['options'];
  onApply: (filters: DebtFilters) => void;
}

/** Nothing is read before the button: every other filter is another read. */
export function FilterSheet({ filters, options, onApply, ...sheet }: Props) {
  const { t } = useCollect();
  const [draft, setDraft] = useState(filters);
  const [least, setLeast] = useState(filters.amount_min ? fmt(filters.amount_min) : '');
  const [byDate, setByDate] = useState(Boolean(filters.from));
  const set = (change: DebtFilters) => setDraft({ ...draft, ...change });
  const salesmen = draft.salesman ?? [];
  const toggle = (no: number) =>
    set({ salesman: salesmen.includes(no) ? salesmen.filter((each) => each !== no) : [...salesmen, no] });

  function apply(): void {
    const from = byDate ? draft.from : null;
    onApply({ ...draft, amount_min: readWhole(least), from, to: from && (draft.to ?? from) });
    sheet.onClose();
  }
  const oneOf = (field: 'province' | 'brand', names: readonly { id: string; name: string }[] = []) => (
    <Chips
      label={t(`collect.debts_${field}`)}
      chips={[{ id: '', name: t('collect.accounts_filter_all') }, ...names].map(({ id, name }) => ({
        value: id,
        label: name,
        selected: id === (draft[field] ?? ''),
      }))}
      onSelect={(id) => set({ [field]: id })}
    />
  );
  return (
    <Shell {...sheet} title={t('collect.debts_filter')} button={t('collect.debts_apply')} onSubmit={apply}>
      <NoteField
        oneLine
        max={60}
        label={t('collect.search_placeholder')}
        value={draft.q ?? ''}
        onChange={(q) => set({ q })}
      />
      <FormField label={t('collect.debts_salesman')}>
        <MultiChips
          chips={
            options?.salesmen.map(({ id, name }) => ({
              value: id,
              label: name,
              selected: salesmen.includes(Number(id)),
            })) ?? []
          }
          onToggle={(id) => toggle(Number(id))}
        />
      </FormField>
      {oneOf('province', options?.provinces)}
      {oneOf('brand', options?.brands)}
      <MoneyField label={t('collect.debts_amount_min')} value={least} onChange={setLeast} />
      <SwitchRow icon="cal" label={t('collect.debts_by_date')} on={byDate} onChange={setByDate} />
      {byDate && (
        <RangeCalendar value={draft.from ? { from: draft.from, to: draft.to ?? null } : null} onChange={set} />
      )}
    </Shell>
  );
}
