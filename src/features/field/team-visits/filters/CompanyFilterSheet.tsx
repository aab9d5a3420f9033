/*
 * Shows the sheet where brands, days and person are chosen. Every control writes to a local draft,
 * and the filters in force change only when the draft is handed to `onApply`. `companySheetVM`
 * works out the choices from the draft and the search text on each render, and each choice brings
 * along the draft that a tap on it leads to. The sheet therefore holds few rules of its own.
 */
import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { dateRange } from '@/core/format/days';
import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Chip } from '@/ui/form/Chip';
import { DateField } from '@/ui/form/DateField';
import { SearchBox } from '@/ui/form/SearchBox';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { PressRow } from '@/ui/list/PressRow';
import { Disc } from '@/ui/read/cells/Disc';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { INK_CHIP } from '../../reading/inkChip';
import { type CompanyFilters, NO_COMPANY_FILTERS } from '../companyFilters';
import { editCustom } from '../dateWindow';
import type { CompanyChoices } from './companyBar';
import { type Choice, companySheetVM } from './companySheetVM';

interface Props {
  visible: boolean;
  /** The section that was asked for. It stands first. */
  focus: string;
  /**
   * The options as they are now; they may grow while the sheet is open, and the draft is kept.
   */
  choices: CompanyChoices;
  filters: CompanyFilters;
  /**
   * Whether several brands may be on; it also sets the role that a brand chip has for screen
   * readers.
   */
  multi: boolean;
  loading: boolean;
  onClose: () => void;
  /**
   * Receives the whole draft, not just what changed.
   */
  onApply: (filters: CompanyFilters) => void;
}

export function CompanyFilterSheet({ visible, focus, choices, filters, multi, loading, onClose, onApply }: Props) {
  const { t, now } = choices.ctx;
  // `filters` is read on the first mount only. Later changes of the prop do not reach the draft,
  // so the caller has to give the sheet a new `key` for each opening.
  const [draft, setDraft] = useState(filters);
  // Kept apart from the draft: searching is no filter, and it is not passed to `onApply`.
  const [query, setQuery] = useState('');
  // Not memoised, so the `next` drafts inside are built from the current draft and cannot be out
  // of date.
  const vm = companySheetVM(choices, draft, multi, query);
  const { date } = draft;

  // Shared by brands and days. A press replaces the whole draft with the choice's `next`; what a
  // tap does to the other choices is already settled there.
  const chips = (list: readonly Choice[], role: 'checkbox' | 'radio') => (
    <View style={styles.wrap}>
      {list.map(({ value, label, on, disabled, next }) => (
        <Chip
          key={value}
          accessibilityRole={role}
          label={label}
          skin={INK_CHIP}
          selected={on}
          disabled={disabled}
          style={disabled && styles.off}
          onPress={() => setDraft(next)}
        />
      ))}
    </View>
  );
  // No choices, no section. The `key` is needed because the three sections are rendered as an
  // array whose order varies.
  const brands = vm.brands.length > 0 && (
    <Labelled key="brand" label={t('sales.bi_brands_label')}>
      {chips(vm.brands, multi ? 'checkbox' : 'radio')}
    </Labelled>
  );
  // The two day fields show only while the draft holds a custom window. Each edit goes through
  // `editCustom`, so moving one end can move the other: with 1 February to 1 May held, an end of
  // 15 January makes the start 15 January too.
  const days = vm.date.length > 0 && (
    <Labelled key="date" label={t('sales.period')}>
      {chips(vm.date, 'radio')}
      {date?.kind === 'custom' && (
        <View style={styles.pair}>
          {(['from', 'to'] as const).map((end) => (
            <DateField
              key={end}
              label={t(`services.${end}`)}
              value={date[end]}
              display={dateRange(t, date[end])}
              onChange={(day) => setDraft({ ...draft, date: editCustom(date, end, day, now) })}
            />
          ))}
        </View>
      )}
    </Labelled>
  );
  // People already found stay listed while more are loading. The line for no match waits until
  // loading is over, so it does not flash up before the options arrive; the line for more people
  // does not wait.
  const who = (
    <Labelled key="who" label={t('owner.employee')}>
      <SearchBox
        value={query}
        onChange={setQuery}
        placeholder={t('owner.search_employee')}
        clearLabel={t('field.teamday_search_clear')}
      />
      {vm.who.rows.map(({ value, label, sub, initial, on, next }) => (
        <PressRow
          key={value}
          accessibilityRole="checkbox"
          accessibilityLabel={joinA11y(label, sub)}
          selected={on}
          onPress={() => setDraft(next)}
          style={styles.person}
        >
          <Disc text={initial} size={34} fill={tone.sky.bg} ink={tone.sky.ink} />
          <View style={styles.grow}>
            <Text variant="label" weight={on ? 'bold' : 'medium'} style={styles.ink}>
              {label}
            </Text>
            <Text variant="caption" style={styles.soft}>
              {sub}
            </Text>
          </View>
          {on && <PulseIcon name="check" size={18} color={textColors.blueInk} />}
        </PressRow>
      ))}
      {loading && <ActivityIndicator accessibilityLabel={t('owner.employee')} color={textColors.blueInk} />}
      {(vm.who.more || (vm.who.rows.length === 0 && !loading)) && (
        <Text variant="caption" style={styles.soft}>
          {t(vm.who.more ? 'field.who_more' : 'field.teamday_no_match')}
        </Text>
      )}
    </Labelled>
  );

  // Clearing empties the draft and leaves the sheet open. The lists keep their filters until the
  // results button is pressed.
  const footer = (
    <View style={styles.foot}>
      <PulseCta label={t('sales.bi_show_results')} onPress={() => onApply(draft)} />
      <LinkButton label={t('sales.bi_clear_all')} tone="secondary" onPress={() => setDraft(NO_COMPANY_FILTERS)} />
    </View>
  );
  // `onClose` passes no draft, so closing leaves the filters in force as they were. A `focus`
  // other than `who` or `date`, the empty one included, gives the usual order with brands first.
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={visible}
      accessibilityLabel={t('sales.filters')}
      onClose={onClose}
      footer={footer}
    >
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
          {t('sales.filters')}
        </Text>
        {focus === 'who' ? [who, brands, days] : focus === 'date' ? [days, brands, who] : [brands, days, who]}
      </SheetBody>
    </PulseSheet>
  );
}

/**
 * Defined below its use, which works because the component body runs only after the module has
 * loaded. The same goes for the constants that follow.
 */
const Labelled = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text variant="meta" weight="bold" style={styles.soft}>
      {label}
    </Text>
    {children}
  </View>
);

const { textColors, tone } = tokens;
const styles = StyleSheet.create({
  section: { gap: 8 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  pair: { flexDirection: 'row', gap: 8 },
  off: { opacity: 0.4 },
  person: { gap: 10, minHeight: 44 },
  grow: { flex: 1 },
  ink: { color: textColors.primary },
  soft: { color: textColors.secondary },
  foot: { gap: 4 },
});
