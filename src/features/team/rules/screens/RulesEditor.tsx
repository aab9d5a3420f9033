/*
 * Holds the unsaved edits of the rule sections and saves them one section at a time. The stored
 * settings and the edits make up draft, teamRulesVM turns it into what each section shows, and the
 * sections send their changes back through edit. Around each section's controls, block puts the
 * notice and the save button; save sends the patch of that section alone, and the rules in the
 * answer then replace that part of the edits. A section that needs a person sets picker, which
 * opens the one PersonPicker.
 */
import { type ReactNode, useState } from 'react';

import type { SendEnd } from '@/core/feature/onlineWrite';
import { baghdadDay } from '@/core/format/days';
import { PulseCta } from '@/ui/button/PulseCta';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import { NoticeLine } from '../../kit/NoticeLine';
import type { TeamScreen } from '../../kit/useTeamScreen';
import { useTeamWrite } from '../../kit/useTeamWrite';
import { parseTeamRules, type RulesSettings } from '../data/parseTeamRules';
import { draftOf, patchOf, resetSection, type RulesDraft, type RulesSection } from '../data/rulesDraft';
import { rulesWrites } from '../data/rulesWrites';
import type { TeamRulesRead } from '../data/useTeamRulesRead';
import { refusalLine } from '../model/refusalLine';
import { teamRulesVM } from '../model/teamRulesVM';
import { BlockedSection } from '../parts/BlockedSection';
import { DesignSection } from '../parts/DesignSection';
import { NoticesSection } from '../parts/NoticesSection';
import { PersonPicker } from '../parts/PersonPicker';
import type { EditDraft, Picker } from '../parts/sectionProps';
import { ShortSection } from '../parts/ShortSection';
import { StandinSection } from '../parts/StandinSection';

interface Props {
  screen: TeamScreen;
  read: TeamRulesRead;
  settings: RulesSettings;
}

/** The five sections, with the edits that are not saved yet. */
export function RulesEditor({ screen: { ctx, online }, read, settings }: Props) {
  const { t } = ctx;
  const { busy, notice, send } = useTeamWrite(read, parseTeamRules, (failure) => refusalLine(ctx, failure));
  // Null until the first edit, and as long as it is null the draft follows newly read settings.
  // Once set, it stays in front of them.
  const [edited, setEdited] = useState<RulesDraft | null>(null);
  /** The section that was sent last, under which rules, and how it ended. */
  const [last, setLast] = useState<{ section: RulesSection; under: RulesSettings; end?: SendEnd['kind'] } | null>(null);
  const [picker, setPicker] = useState<Picker | null>(null);
  const draft = edited ?? draftOf(settings);
  const vm = teamRulesVM(ctx, settings, draft);
  // Works on the held edits and not on the drawn draft, so two changes in one event both count.
  // The first edit starts from the stored rules.
  const edit: EditDraft = (change) => setEdited((held) => ({ ...(held ?? draft), ...change(held ?? draft) }));

  async function save(section: RulesSection, body = patchOf(settings, draft, section)): Promise<void> {
    if (!body || busy) return;
    // Set before the send, so that the busy state and the notice appear in this section. The
    // settings of this moment are kept to tell later whether newer ones have arrived.
    setLast({ section, under: settings });
    const end = await send(rulesWrites.save(body));
    setLast({ section, under: settings, end: end?.kind });
    // The answer carries the rules as they are now stored, whereas settings here is still the
    // object from before the send, so the reset has to use the answer. Edits made to other
    // sections in the meantime are in held and survive.
    const rules = end?.kind === 'done' ? parseTeamRules(end.answer) : null;
    if (rules?.kind === 'edit') setEdited((held) => held && resetSection(held, rules.settings, section));
  }

  function block(section: RulesSection, controls: ReactNode): ReactNode {
    const { title, explain, dirty, save: canSave } = vm[section];
    // One write state serves all the sections, so just the section sent last may show its notice
    // and its busy button.
    const own = last?.section === section ? last : null;
    // newer rules that say the same: it has arrived after all
    const isSettled = own?.end === 'unsure' && !dirty && own.under !== settings;
    return (
      <Block title={title} explain={explain}>
        {controls}
        {/* "saved" would be untrue beside a newer edit */}
        <NoticeLine
          error={own && !isSettled ? notice : null}
          saved={own?.end === 'done' && !dirty && t('team_rules.saved')}
        />
        {dirty && (
          <PulseCta
            label={t('team_rules.save')}
            disabled={!canSave || !online}
            busy={busy && own !== null}
            onPress={() => void save(section)}
          />
        )}
      </Block>
    );
  }

  const shared = { edit, onPick: setPicker, minDate: baghdadDay(ctx.now) };
  // Removal sends at once without an edit in the draft, so it has to check the connection and a
  // running write itself.
  const removal = { canSend: online && !busy, onRemove: () => void save('standin', { standin: null }) };
  return (
    <>
      {block('short', <ShortSection vm={vm.short} {...shared} />)}
      {block('standin', <StandinSection vm={vm.standin} {...shared} {...removal} />)}
      {block('notices', <NoticesSection vm={vm.notices} {...shared} />)}
      {block('blocked', <BlockedSection vm={vm.blocked} {...shared} />)}
      {block('design', <DesignSection vm={vm.design} {...shared} />)}
      <Line text={vm.hrNote} variant="caption" ink="tertiary" style={{ marginHorizontal: 8 }} />
      {picker && (
        <PersonPicker
          ctx={ctx}
          picker={picker}
          settings={settings}
          draft={draft}
          edit={edit}
          onClosed={() => setPicker(null)}
        />
      )}
    </>
  );
}
