/*
 * Lets one rank or one person be given another value for a setting. The choice is held here until
 * Save, where changeOf compares it with the settings and onChange receives the difference. Cancel
 * leaves the settings as they are.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { KindList } from '@/ui/form/KindList';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { NoteLine } from '@/ui/status/NoteLine';

import { PersonLine } from '../../kit/PersonLine';
import type { SettingChange } from '../data/change';
import type { SettingsTeam, TeamSettings } from '../data/teamSettings';
import { changeOf, choiceOf, type SettingPlace, sheetVM } from '../model/sheetVM';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  team: SettingsTeam;
  settings: TeamSettings;
  place: SettingPlace;
  v2: boolean;
  /** Why nothing can be saved now. */
  locked: string | null;
  onChange: (change: SettingChange) => void;
  onClose: () => void;
  onClosed: () => void;
}

/** The choice for one rank or one person. It starts as what holds now. */
export function SettingSheet({ ctx, team, settings, place, v2, locked, onChange, ...sheet }: Props) {
  // The initialiser runs on mount alone, so later settings or another place do not move the
  // choice. The screen gives the sheet a key made of the place for that reason.
  const [choice, setChoice] = useState(() => choiceOf(settings, place));
  const vm = sheetVM(ctx, team, settings, place, { choice, v2 });
  // Null for a person who is not in the team. The return has to stay below useState, since hooks
  // must run in the same order on each render.
  if (!vm) return null;
  function save(): void {
    // Null when the choice is what already holds; then the sheet closes without a write. The
    // result of onChange is not awaited.
    const change = changeOf(settings, place, choice);
    if (change) onChange(change);
    sheet.onClose();
  }
  return (
    <QuestionSheet
      title={vm.title}
      footer={
        <View style={{ gap: 8 }}>
          {locked && <NoteLine center text={locked} />}
          <PulseCta label={ctx.t('team_settings.save')} disabled={locked !== null} onPress={save} />
          <GhostButton label={ctx.t('common.cancel')} onPress={sheet.onClose} />
        </View>
      }
      {...sheet}
    >
      {vm.person && (
        <View style={{ flexDirection: 'row' }}>
          <PersonLine {...vm.person} />
        </View>
      )}
      <KindList rows={vm.options} a11yLabel={vm.title} onSelect={setChoice} />
    </QuestionSheet>
  );
}
