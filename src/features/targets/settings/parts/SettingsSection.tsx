/*
 * Draws one setting: brand chips, a card of rank rows, then a card of people with a different
 * value and the row that adds another. It keeps no state: the content comes from `section`, and
 * taps leave through the handlers in `on`. Two conditions stop changes in different ways:
 * `readOnly` takes the open handlers away, while `locked` disables the rows and prints its reason.
 * A rank row is a switch when `row.on` is a boolean, and opens a sheet when it is null.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Switch } from '@/ui/form/Switch';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Card } from '@/ui/list/Card';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Hair } from '@/ui/read/cells/Hair';
import { Chips } from '@/ui/read/Chips';
import { NoteLine } from '@/ui/status/NoteLine';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PersonLine } from '../../kit/PersonLine';
import { TargetPill } from '../../kit/TargetPill';
import { isSwitch, type SwitchKey } from '../data/teamSettings';
import type { RoleRow, SettingsSectionView } from '../model/settingsVM';
import type { SettingPlace } from '../model/sheetVM';

export interface SectionHandlers {
  readonly brand: (brandId: string) => void;
  /**
   * `on` is the value wanted after the tap, not the one shown: a switch that is on calls this with
   * false.
   */
  readonly turn: (key: SwitchKey, level: string, on: boolean) => void;
  /** Without a rank and a person, somebody is to be picked first. */
  readonly open: (place: SettingPlace) => void;
}

interface Props {
  section: SettingsSectionView;
  /** Why nothing can be changed now. */
  locked: string | null;
  on: SectionHandlers;
}

/** One setting: the rule of each rank, and those for whom another one holds. */
export const SettingsSection = memo(function SettingsSection({ section, locked, on }: Props) {
  const { key, brandId, title, brands, roles, exceptions, exceptionsTitle, add, note, readOnly } = section;
  // A row fills in one of the two nulls at most: a rank gives its level, a person an id. The add
  // row gives neither, and the screen answers such a place with the picker.
  const place = { key, brandId, level: null, id: null };
  const isOff = locked !== null;
  // `of` is spread last so that it can replace the nulls in `place`.
  const open = (of: Partial<SettingPlace>) => (readOnly ? undefined : () => on.open({ ...place, ...of }));
  // The second card is drawn for `add` alone too, so a setting without exceptions still offers the
  // way to the first one. The add row then counts as first and gets no hairline above it.
  return (
    <View>
      <SectionTitle title={title} />
      <View style={styles.chips}>
        <Chips chips={brands} onSelect={on.brand} />
      </View>
      {roles.length > 0 && (
        <Card>
          {roles.map((row, at) => (
            <Role
              key={row.level}
              row={row}
              section={title}
              first={at === 0}
              disabled={isOff || readOnly}
              dimmed={isOff && !readOnly}
              onTurn={() => isSwitch(key) && on.turn(key, row.level, !row.on)}
              onOpen={row.fixed === null ? open({ level: row.level }) : undefined}
            />
          ))}
        </Card>
      )}
      {exceptionsTitle && (
        <Text variant="label" accessibilityRole="header" style={styles.exceptions}>
          {exceptionsTitle}
        </Text>
      )}
      {(exceptions.length > 0 || add) && (
        <Card>
          {exceptions.map(({ id, pill, ...person }, at) => (
            <Row
              key={id}
              first={at === 0}
              label={joinA11y(person.title, person.meta, pill.text)}
              disabled={isOff}
              onPress={open({ id })}
            >
              <PersonLine {...person} pill={<TargetPill {...pill} />} end={readOnly ? null : <Chevron />} />
            </Row>
          ))}
          {add && (
            <Row first={exceptions.length === 0} label={add} disabled={isOff} onPress={open({})}>
              <LeaveIcon name="plus" size={18} color={isOff ? textColors.tertiary : textColors.blueInk} />
              <Text variant="body" weight="semibold" style={isOff ? styles.off : styles.add}>
                {add}
              </Text>
            </Row>
          )}
        </Card>
      )}
      {locked && !readOnly && (
        <Text variant="note" style={styles.locked}>
          {locked}
        </Text>
      )}
      <NoteLine text={note} />
    </View>
  );
});

interface RowProps {
  first: boolean;
  label: string;
  disabled: boolean;
  onPress: (() => void) | undefined;
  children: ReactNode;
}

/**
 * The hairline belongs to the row below it and is left out for the first, so lines appear between
 * rows and not at the top of the card. `press` carries disabled and onPress on to PressRow.
 */
const Row = ({ first, label, children, ...press }: RowProps) => (
  <>
    <Hair show={!first} />
    <PressRow accessibilityLabel={label} dim={0.8} style={styles.row} {...press}>
      {children}
    </PressRow>
  </>
);

interface RoleProps {
  /**
   * Only the switch form reads it out; the other form names the rank, its pill and the fixed rule.
   */
  row: RoleRow;
  /** The title of the section, since "Supervisors" alone does not say what is switched. */
  section: string;
  first: boolean;
  disabled: boolean;
  /**
   * True only when locked in a section that could otherwise be edited, so the labels of a
   * read-only one keep their ink colour.
   */
  dimmed: boolean;
  onTurn: () => void;
  /**
   * Undefined when the rank's rule is fixed or the section is read-only; the chevron goes with it.
   */
  onOpen: (() => void) | undefined;
}

function Role({ row, section, first, disabled, dimmed, onTurn, onOpen }: RoleProps) {
  const { label, on, pill, fixed } = row;
  const words = (
    <View style={styles.words}>
      <Text variant="body" weight="semibold" style={dimmed ? styles.off : styles.ink}>
        {label}
      </Text>
      {fixed && (
        <Text variant="caption" style={styles.off}>
          {fixed}
        </Text>
      )}
    </View>
  );
  // The test has to be for null. False means a switch that is off, and a check for falsiness would
  // draw it as a row that opens a sheet.
  if (on === null)
    return (
      <Row first={first} label={joinA11y(label, pill?.text, fixed)} disabled={disabled} onPress={onOpen}>
        {words}
        {pill && <TargetPill {...pill} />}
        {onOpen && <Chevron />}
      </Row>
    );
  return (
    <>
      <Hair show={!first} />
      <PressRow
        accessibilityRole="switch"
        accessibilityLabel={joinA11y(section, label)}
        selected={on}
        disabled={disabled}
        onPress={onTurn}
        style={[styles.row, disabled && styles.still]}
      >
        {words}
        <Switch on={on} />
      </PressRow>
    </>
  );
}

/**
 * The components above read textColors and styles while rendering, which happens after this module
 * has run to its end. Reading them at the top level further up would throw.
 */
const { textColors } = tokens;
const styles = StyleSheet.create({
  chips: { paddingBottom: 10 },
  row: { minHeight: 58, paddingVertical: 9, paddingHorizontal: 14 },
  still: { opacity: 0.6 },
  words: { flex: 1, gap: 2 },
  ink: { color: textColors.primary },
  off: { color: textColors.tertiary },
  add: { color: textColors.blueInk },
  exceptions: { marginTop: 14, marginBottom: 8, marginHorizontal: 4, color: textColors.secondary },
  locked: { marginTop: 8, marginHorizontal: 4, color: textColors.warningInk },
});
