/*
 * Lays out the form for a report from the view model and turns each tap into a whole new config
 * for onChange. It stores nothing itself, so the form moves on only when the parent passes back
 * the new config and a view model made from it. The period and the filters are not changed here:
 * their lines ask the parent through onSheet to open a sheet.
 */
import { View } from 'react-native';

import type { SalesBase } from '@/features/sales/useSalesBase';
import { FormField } from '@/ui/form/FormField';
import { MultiChips } from '@/ui/form/MultiChips';
import { SegmentTrack } from '@/ui/form/Segmented';

import type { ReportConfig } from '../data/reportConfig';
import { type configVM, type PickRow, toggleBrand } from '../model/configVM';
import { toggleSection } from '../model/offer';
import { setMode } from '../model/period';
import { CardLines } from './CardLines';
import { CheckLine } from './CheckLine';
import { PickLine } from './PickLine';

interface Props {
  base: SalesBase;
  config: ReportConfig;
  /**
   * Has to be built from the same `config`, because the taps are applied to `config` while the
   * screen shows `vm`.
   */
  vm: ReturnType<typeof configVM>;
  /**
   * May receive the very same object, when toggleBrand or toggleSection refuses to remove the last
   * one.
   */
  onChange: (config: ReportConfig) => void;
  /** Opens the sheet of the period, or of a filter. */
  onSheet: (sheet: PickRow | 'period') => void;
}

/** All that can be chosen for a report. */
export function ConfigFields({ base, config, vm, onChange, onSheet }: Props) {
  // `brands` is the full list, which toggleBrand needs to write out an empty choice. `now` lets
  // setMode end a quarter or a year at the present month.
  const { ctx, served, brands, now } = base;
  // Null means that the report does not offer the control. repSheets has a third case, false for
  // offered but unchecked, so it is compared with null below and not just tested for truth.
  const { modes, picks, statuses, stores, repSheets } = vm;
  // The about sheet is no SheetId and is skipped on a tap, which also narrows the id for
  // toggleSection. The line for sheets per representative sits on the same card but is a flag of
  // the config, so it flips by itself and does not count towards the last sheet that has to stay.
  return (
    <View style={{ gap: 22 }}>
      <FormField label={ctx.t('reports.period')}>
        <View style={{ gap: 10 }}>
          {modes && <SegmentTrack segments={modes} onSelect={(mode) => onChange(setMode(config, mode, now))} />}
          <CardLines>
            <PickLine wraps label={vm.period} value={ctx.t('reports.change')} onPress={() => onSheet('period')} />
          </CardLines>
        </View>
      </FormField>
      {vm.brands.length > 0 && (
        <FormField label={ctx.t('reports.brands')}>
          <MultiChips
            chips={vm.brands}
            onToggle={(id) =>
              onChange(
                toggleBrand(
                  config,
                  id,
                  brands.map((brand) => brand.id),
                ),
              )
            }
          />
        </FormField>
      )}
      {picks.length > 0 && (
        <FormField label={ctx.t('reports.filters')}>
          <CardLines>
            {picks.map((row) => (
              <PickLine
                key={row.key}
                label={row.label}
                value={row.value}
                missing={row.missing}
                onPress={() => onSheet(row)}
              />
            ))}
          </CardLines>
        </FormField>
      )}
      {statuses && (
        <FormField label={ctx.t('reports.orders')}>
          <SegmentTrack segments={statuses} onSelect={(status) => onChange({ ...config, status })} />
        </FormField>
      )}
      {stores && (
        <FormField label={ctx.t('reports.store')}>
          <SegmentTrack segments={stores} onSelect={(store) => onChange({ ...config, store })} />
        </FormField>
      )}
      <FormField label={ctx.t('reports.sheets')}>
        <CardLines>
          {vm.sheets.map(({ id, ...line }) => (
            <CheckLine
              key={id}
              {...line}
              onPress={() => id !== 'about' && onChange(toggleSection(config, id, served))}
            />
          ))}
          {repSheets !== null && (
            <CheckLine
              title={ctx.t('reports.rep_sheets')}
              meta={ctx.t('reports.rep_sheets_meta')}
              checked={repSheets}
              onPress={() => onChange({ ...config, repSheets: !repSheets })}
            />
          )}
        </CardLines>
      </FormField>
    </View>
  );
}
