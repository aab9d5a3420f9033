import { type ReactNode, useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import { baghdadDay } from '@/core/format/days';
import { PulseCta } from '@/ui/button/PulseCta';

import { Block } from '../../kit/Block';
import { Line } from '../../kit/Line';
import { type Notice, NoticeLine } from '../../kit/NoticeLine';
import type { TeamScreen } from '../../kit/useTeamScreen';
import type { RulesSettings } from '../data/parseTeamRules';
import { draftOf, patchOf, resetSection, type RulesDraft, type RulesSection } from '../data/rulesDraft';
import type { TeamRulesRead } from '../data/useTeamRulesRead';
import { errorLine } from '../model/errorLine';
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
  const { busy, run } = useSend();
  const [edited, setEdited] = useState<RulesDraft | null>(null);
  /** The section that was sent last, and how it went. */
  const [last, setLast] = useState<{ section: RulesSection; notice: Notice | null } | null>(null);
  const [picker, setPicker] = useState<Picker | null>(null);
  const draft = edited ?? draftOf(settings);
  const vm = teamRulesVM(ctx, settings, draft);
  const edit: EditDraft = (change) => setEdited((held) => ({ ...(held ?? draft), ...change(held ?? draft) }));

  async function save(section: RulesSection, body = patchOf(settings, draft, section)): Promise<void> {
    if (!body) return;
    const result = await run(() => {
      setLast({ section, notice: null });
      return read.save(body);
    });
    if (!result) return;
    if (!result.ok) return setLast({ section, notice: { kind: 'error', text: errorLine(ctx, result) } });
    const { data } = result;
    if (data.kind === 'edit') setEdited((held) => held && resetSection(held, data.settings, section));
    setLast({ section, notice: { kind: 'saved', text: t('team_rules.saved') } });
  }

  function block(section: RulesSection, controls: ReactNode): ReactNode {
    const { title, explain, dirty, save: canSave } = vm[section];
    const notice = last?.section === section ? last.notice : null;
    const isSaving = busy && last?.section === section;
    return (
      <Block title={title} explain={explain}>
        {controls}
        {/* "saved" would be untrue beside a newer edit */}
        <NoticeLine notice={dirty && notice?.kind === 'saved' ? null : notice} />
        {dirty && (
          <PulseCta
            label={t('team_rules.save')}
            disabled={!canSave || !online}
            busy={isSaving}
            onPress={() => void save(section)}
          />
        )}
      </Block>
    );
  }

  const shared = { edit, onPick: setPicker, minDate: baghdadDay(ctx.now) };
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
