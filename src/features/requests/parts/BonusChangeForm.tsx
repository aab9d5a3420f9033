/*
 * Draws the fields of a bonus change from a prepared view and sends each change back as a function
 * over the draft. The form has no state of its own: a press or a typed text goes through onEdit,
 * and the parent has to pass a new view for the result to appear. Errors come separately, by field
 * name, and mark the inputs as well as giving the messages. Choosing items happens elsewhere; the
 * form only asks for it with the id of the brand and lists what was chosen.
 */
import { StyleSheet, View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { Chip, type ChipSkin } from '@/ui/form/Chip';
import { DateField } from '@/ui/form/DateField';
import { FormField } from '@/ui/form/FormField';
import { MultiChips } from '@/ui/form/MultiChips';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { type BonusDraft, removeItem, setRow, setScope, toggleBrand, typePercent } from '../data/bonusChange';
import type { ErrorsView } from '../data/formErrors';
import type { BonusFormView } from '../model/bonusFormVM';
import { ScopeRow } from './ScopeRow';
import { SmallPercent } from './SmallPercent';
import { Tick } from './Tick';

interface Props extends Pick<ErrorsView, 'byField'> {
  view: BonusFormView;
  /**
   * The day as the date field takes it. The text shown for it comes from view.startsDisplay, so
   * both have to describe the same day.
   */
  startsOn: string | null;
  /**
   * Gets a function and not a finished draft, so an edit builds on the draft the parent applies it
   * to, and the form needs no copy.
   */
  onEdit: (edit: (bonus: BonusDraft) => BonusDraft) => void;
  /** The items of a brand are to be chosen. */
  onOpenItems: (brandId: string) => void;
}

/** Which brands or items get other free goods, how many, and from when. */
export function BonusChangeForm({ view, startsOn, byField, onEdit, onOpenItems }: Props) {
  // The scopes "all" and "items" are two rows of one radio group, and the groups of chosen items
  // are children of the second. The start date has no helper of its own: its edit copies the draft
  // and replaces startsOn, which leaves the other fields as they were.
  const { brandsLabel, itemsLabel, all, some, startsLabel } = view;
  return (
    <>
      <FormField label={brandsLabel} optional={view.brandsHint} error={byField['brand_ids']}>
        <MultiChips
          chips={view.brands}
          invalid={Boolean(byField['brand_ids'])}
          onToggle={(brandId) => onEdit((bonus) => toggleBrand(bonus, brandId))}
        />
      </FormField>
      <FormField label={itemsLabel} error={byField['items']}>
        <RadioGroup accessibilityLabel={itemsLabel} invalid={Boolean(byField['items'])} style={styles.column}>
          <ScopeRow {...all} on={all.selected} onPress={() => onEdit((bonus) => setScope(bonus, 'all'))} />
          <ScopeRow {...some} on={some.selected} onPress={() => onEdit((bonus) => setScope(bonus, 'items'))}>
            {view.groups.map((group) => (
              <Group
                key={group.brandId}
                group={group}
                onOpen={() => onOpenItems(group.brandId)}
                onRemove={(key) => onEdit((bonus) => removeItem(bonus, group.brandId, key))}
              />
            ))}
          </ScopeRow>
        </RadioGroup>
      </FormField>
      <Percentages view={view} byField={byField} onEdit={onEdit} />
      <FormField label={startsLabel} required={view.required} error={byField['starts_on']}>
        <View style={styles.line}>
          <DateField
            inline
            label={startsLabel}
            value={startsOn}
            display={view.startsDisplay}
            invalid={Boolean(byField['starts_on'])}
            onChange={(day) => onEdit((bonus) => ({ ...bonus, startsOn: day }))}
          />
        </View>
      </FormField>
    </>
  );
}

interface GroupProps {
  group: BonusFormView['groups'][number];
  onOpen: () => void;
  /**
   * Takes the key of a chip; the brand is added by the form, since removeItem needs both.
   */
  onRemove: (key: string) => void;
}

/** The chosen items of one brand. */
function Group({ group: { brand, count, action, chips }, onOpen, onRemove }: GroupProps) {
  // With a count the heading joins both parts, so 3 for a brand X reads "X · 3"; an empty or zero
  // count leaves the brand alone. The link repeats the brand for screen readers, because its
  // visible text does not say which group it opens. The chips act as buttons that remove their
  // item, hence the separate removeLabel as the spoken text. Without chips the row is left out, so
  // it adds no empty box.
  return (
    <View style={styles.group}>
      <View style={styles.line}>
        <Text variant="label" weight="semibold" style={styles.name}>
          {count ? `${brand} · ${count}` : brand}
        </Text>
        <LinkButton small label={action} a11yLabel={`${action} · ${brand}`} onPress={onOpen} />
      </View>
      {chips.length > 0 && (
        <View style={styles.chips}>
          {chips.map(({ key, label, removeLabel }) => (
            <Chip
              key={key}
              accessibilityRole="button"
              accessibilityLabel={removeLabel}
              label={label}
              skin={ITEM_SKIN}
              after={<LeaveIcon name="cross" size={14} color={tokens.textColors.secondary} />}
              onPress={() => onRemove(key)}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/** What is wrong in one of the fields stands below the table: they are too narrow for words. */
const ROW_FIELDS = ['rows', 'invoice_current', 'invoice_proposed', 'vendaro_current', 'vendaro_proposed'];

/**
 * Draws the table of current and proposed percentages, one row for each channel. The cells find
 * their errors under the row key plus "_current" or "_proposed", so a row with the key "invoice"
 * looks for "invoice_current". A new row therefore needs its two names in ROW_FIELDS too, or its
 * cells are marked without a message.
 */
function Percentages({ view, byField, onEdit }: Pick<Props, 'view' | 'byField' | 'onEdit'>) {
  const { head, rows, none } = view;
  // The first message in the order of ROW_FIELDS wins. With errors in both invoice_current and
  // invoice_proposed, the text is that of invoice_current while both cells are marked.
  const error = ROW_FIELDS.map((field) => byField[field]).find(Boolean);
  // A row that is off shows empty, disabled cells with a dash, whatever numbers it holds, and its
  // checkbox edits nothing but "on". Typed text passes through typePercent before it reaches the
  // draft. The two headings are keyed by their text, so they have to differ. The line under a row
  // is already part of the checkbox label, which is why it gets hidden().
  return (
    <FormField label={view.tableLabel} optional={view.tableHint} error={error}>
      <View style={styles.table}>
        <View style={styles.cells}>
          <Text variant="caption" style={styles.first}>
            {head.type}
          </Text>
          {[head.current, head.proposed].map((text) => (
            <Text key={text} variant="caption" style={styles.head}>
              {text}
            </Text>
          ))}
        </View>
        {rows.map(({ key, label, sub, on, current, proposed }) => (
          <View key={key} style={styles.cells}>
            <PressRow
              accessibilityRole="checkbox"
              accessibilityLabel={joinA11y(label, sub)}
              selected={on}
              onPress={() => onEdit((bonus) => setRow(bonus, key, { on: !on }))}
              style={styles.channel}
            >
              <Tick on={on} />
              <Text variant="label" weight="semibold" style={[styles.name, !on && styles.off]}>
                {label}
              </Text>
            </PressRow>
            <SmallPercent
              label={`${label} · ${head.current}`}
              value={on ? current : ''}
              placeholder={on ? none : '—'}
              disabled={!on}
              invalid={Boolean(byField[`${key}_current`])}
              onChange={(text) => onEdit((bonus) => setRow(bonus, key, { current: typePercent(text) }))}
            />
            <SmallPercent
              strong
              label={`${label} · ${head.proposed}`}
              value={on ? proposed : ''}
              placeholder={on ? undefined : '—'}
              disabled={!on}
              invalid={Boolean(byField[`${key}_proposed`])}
              onChange={(text) => onEdit((bonus) => setRow(bonus, key, { proposed: typePercent(text) }))}
            />
            {sub ? (
              <Text variant="caption" {...hidden()} style={styles.sub}>
                {sub}
              </Text>
            ) : null}
          </View>
        ))}
      </View>
    </FormField>
  );
}

/**
 * This line holds colours from the tokens; the layout of the same name is styles.line.
 */
const { textColors, surfaces, line } = tokens;
/**
 * Only a resting look is given, as these chips are never passed as selected. The width limit and
 * the single line keep a long item name from filling the row.
 */
const ITEM_SKIN: ChipSkin = {
  rest: {
    box: { minHeight: 36, maxWidth: 220, paddingHorizontal: 12, borderRadius: 18, backgroundColor: surfaces.sunken },
    text: { color: textColors.primary },
  },
  lines: 1,
};
/**
 * The cells may wrap, and sub asks for the full width, so it drops onto a line of its own below
 * the inputs of its row.
 */
const styles = StyleSheet.create({
  column: { gap: 8, borderRadius: 18 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  group: { paddingBottom: 8, borderTopWidth: 1, borderTopColor: line.hair },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  name: { flex: 1, color: textColors.primary },
  table: { gap: 8, padding: 10, borderRadius: 16, backgroundColor: surfaces.card },
  first: { flex: 1, color: textColors.secondary },
  head: { width: 76, textAlign: 'center', color: textColors.secondary },
  cells: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  channel: { flex: 1, minHeight: 48, gap: 8 },
  off: { color: textColors.tertiary },
  // too long for the narrow column above it
  sub: { width: '100%', color: textColors.secondary },
});
