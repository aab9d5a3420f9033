/*
 * Shows the team settings and runs the sheets in which they are changed. useTeamSettings supplies
 * the data and `change`, and teamSettingsVM makes the sections from them. A switch writes at once,
 * while other taps put a place in `panel`: without rank and person it brings up the picker,
 * otherwise the choice sheet. A picked person is queued in `next` and opened once the picker has
 * reported that it is closed.
 */
import { useCallback, useMemo, useState } from 'react';

import { useSalesBase } from '@/features/sales/useSalesBase';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBodyOf } from '@/ui/read/ReadBody';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { useTeamSettings } from '../data/useTeamSettings';
import { failureLine } from '../data/writes';
import { type SettingsSectionView, teamSettingsVM } from '../model/settingsVM';
import { type SettingPlace, switchChange } from '../model/sheetVM';
import { PersonPicker } from '../parts/PersonPicker';
import { SettingSheet } from '../parts/SettingSheet';
import { type SectionHandlers, SettingsSection } from '../parts/SettingsSection';

interface Panel {
  readonly place: SettingPlace;
  /**
   * False while the sheet is closing: the panel stays in state, and the sheet mounted, until
   * onClosed comes.
   */
  readonly isOpen: boolean;
  /** Opens when this one is gone: two sheets at a time are one too many for a phone. */
  readonly next?: SettingPlace;
}

/** Who may set targets, and what each rank and person is measured by. */
export function TeamSettingsScreen() {
  const { ctx, nav, served } = useSalesBase();
  const v2 = served['targets.v2'];
  const { read, team, settings, editable, writes, change } = useTeamSettings();
  const [brandId, setBrandId] = useState<string | null>(null);
  const [panel, setPanel] = useState<Panel | null>(null);
  const locked = read.online ? null : ctx.t('sales.needs_a_connection');

  // Falsy until both team and settings are there.
  const sections = useMemo(
    () => team && settings && teamSettingsVM(ctx, team, settings, { brandId, readOnly: !editable, v2 }),
    [ctx, team, settings, brandId, editable, v2],
  );
  // SettingsSection is memoised, so `on` must keep its identity. Built anew on each render, it
  // would redraw the sections whenever a panel opens or closes.
  const drawItem = useMemo(() => {
    const on: SectionHandlers = {
      brand: setBrandId,
      turn: (key, level, isOn) => change(switchChange(key, level, isOn)),
      open: (place) => setPanel({ place, isOpen: true }),
    };
    return (section: SettingsSectionView) => <SettingsSection section={section} locked={locked} on={on} />;
  }, [change, locked]);
  const close = useCallback(() => setPanel((now) => now && { ...now, isOpen: false }), []);
  // After a pick, `next` becomes the open place and the choice sheet replaces the picker. Without
  // it the panel turns null and the sheet unmounts.
  const closed = useCallback(() => setPanel((now) => (now?.next ? { place: now.next, isOpen: true } : null)), []);

  const place = panel?.place;
  // With no panel, place is undefined, which is not null, so this is false.
  const isPicking = place?.level === null && place.id === null;
  const common = { ctx, v2, visible: panel?.isOpen ?? false, onClose: close, onClosed: closed };
  // The key makes a new SettingSheet for another place; without it the choice made for one person
  // could be carried over to the next.
  return (
    <Frame>
      <Header ctx={ctx} title={ctx.t('team_settings.title')} onBack={nav.back}>
        {writes.failed && <ErrorBanner text={failureLine(ctx, writes.failure)} />}
      </Header>
      <ReadBodyOf ctx={ctx} read={read} items={sections} notFound="card" drawItem={drawItem} inert={nav.inert} />
      {place && team && settings && isPicking && (
        <PersonPicker
          {...common}
          team={team}
          settings={settings}
          of={place}
          onPick={(id) => setPanel({ place, isOpen: false, next: { ...place, id } })}
        />
      )}
      {place && team && settings && !isPicking && (
        <SettingSheet
          key={JSON.stringify(place)}
          {...common}
          team={team}
          settings={settings}
          place={place}
          locked={locked}
          onChange={change}
        />
      )}
    </Frame>
  );
}
