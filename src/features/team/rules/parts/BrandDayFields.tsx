import { View } from 'react-native';

import { toggled } from '@/core/feature/toggled';
import { useT } from '@/core/lang/useT';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';

import { DayField } from '../../kit/DayField';
import { layout } from '../../kit/layout';
import { LimitedText } from '../../kit/LimitedText';
import { Line } from '../../kit/Line';
import { PickRow } from '../../kit/PickRow';
import { type BrandDayForm, withBrand } from '../data/brandDayForm';
import { BRAND_REASON_MAX } from '../data/limits';
import type { BrandDaysOff } from '../data/parseTeamRules';
import type { BrandFormVM } from '../model/brandDaysVM';

interface Props {
  vm: BrandFormVM;
  bdo: BrandDaysOff;
  form: BrandDayForm;
  minDate: string;
  edit: (change: (form: BrandDayForm) => Partial<BrandDayForm>) => void;
}

export function BrandDayFields({ vm, bdo, form, minDate, edit }: Props) {
  const t = useT();
  const setFirst = (from: string) => edit(({ to }) => ({ from, to: to && to < from ? null : to }));
  return (
    <View style={[layout.apart, { gap: 14 }]}>
      <Chips
        label={t('team_rules.brand_which')}
        chips={vm.brands}
        onSelect={(id) => edit((held) => withBrand(bdo, held, id))}
      />
      <Chips label={t('team_rules.brand_who')} chips={vm.applies} onSelect={(applies) => edit(() => ({ applies }))} />
      {vm.showPeople && (
        <View>
          {vm.members.map(({ person: { id, name, meta }, selected }) => (
            <PickRow
              key={id}
              name={name}
              meta={meta}
              on={selected}
              onPress={() => edit(({ people }) => ({ people: toggled(people, id) }))}
            />
          ))}
        </View>
      )}
      <Line text={vm.count} variant="label" ink="blue" />
      <View style={layout.days}>
        <DayField label={t('team_rules.from')} value={form.from} min={minDate} onChange={setFirst} />
        <DayField
          label={t('team_rules.to')}
          value={form.to ?? form.from}
          min={form.from ?? minDate}
          onChange={(to) => edit(() => ({ to }))}
        />
      </View>
      <FormField label={t('team_rules.brand_reason')} required={t('common.required')}>
        <LimitedText
          label={t('team_rules.brand_reason')}
          value={form.reason}
          max={BRAND_REASON_MAX}
          onChange={(reason) => edit(() => ({ reason }))}
        />
      </FormField>
    </View>
  );
}
