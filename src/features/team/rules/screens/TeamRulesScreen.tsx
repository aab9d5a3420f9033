/*
 * Reads the team rules and lays out their screen inside TeamFrame, which passes the rules to the
 * function below. Somebody who may edit gets the editor and their own brand days, others get a
 * read-only block for each manager. In both cases the brand days of the managers they stand in for
 * and the history follow.
 */
import { Fragment, useReducer } from 'react';

import { run } from '@/core/format/names';
import { ME_PATH, TEAM_STRUCTURE_PATH } from '@/features/me/links';
import { Card } from '@/ui/list/Card';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';

import { HistoryBlock } from '../../kit/HistoryBlock';
import { RULES_FRAME_TEXTS } from '../../kit/rulesFrameTexts';
import { TeamFrame } from '../../kit/TeamFrame';
import { useTeamScreen } from '../../kit/useTeamScreen';
import { useTeamRulesRead } from '../data/useTeamRulesRead';
import { historyVM } from '../model/historyVM';
import { readOnlyVM } from '../model/readOnlyVM';
import { ReadOnlyBlock } from '../parts/ReadOnlyBlock';
import { BrandDaysBlock } from './BrandDaysBlock';
import { RulesEditor } from './RulesEditor';

export function TeamRulesScreen() {
  const screen = useTeamScreen(ME_PATH);
  const { ctx, nav, viewer } = screen;
  const { t } = ctx;
  const read = useTeamRulesRead();
  // a pull makes the editor anew, without its unsaved edits
  const [pulls, onPull] = useReducer((count: number) => count + 1, 0);
  // Given to the frame, the editor and the brand day blocks alike, so that they work on the same
  // read.
  const shared = { screen, read };
  // The pull count is the key of the editor, so a new number makes React mount a fresh one with
  // empty state. A manager without an id falls back to the position in the list as the key. The
  // history names the country manager just in a read-only view with more than one manager, where
  // it would otherwise be unclear whose row it is.
  return (
    <TeamFrame {...shared} title="team_rules.title" texts={RULES_FRAME_TEXTS} onPull={onPull}>
      {(rules) => (
        <>
          {viewer?.hasStructure && (
            <Card>
              <Row
                tile="blue"
                icon="users"
                title={t('team_rules.structure_title')}
                meta={t('team_rules.structure_link')}
                target={TEAM_STRUCTURE_PATH}
                onOpen={nav.open}
              />
            </Card>
          )}
          {rules.kind === 'edit' ? (
            <>
              <RulesEditor key={pulls} {...shared} settings={rules.settings} />
              <BrandDaysBlock {...shared} bdo={rules.settings.brand_days_off} />
            </>
          ) : (
            rules.managers
              .map((each, at) => readOnlyVM(ctx, each, at))
              .map((vm) => <ReadOnlyBlock key={vm.key} vm={vm} />)
          )}
          {rules.standinFor.map(({ country_manager: manager, brand_days_off: bdo }, at) => (
            <Fragment key={manager?.id ?? at}>
              <SectionTitle title={t('team_rules.brand_standing_in', { name: run(manager?.name, ctx.lang) })} />
              <BrandDaysBlock {...shared} bdo={bdo} actingFor={manager} />
            </Fragment>
          ))}
          <HistoryBlock
            title={t('team_rules.history_title')}
            none={t('team_rules.history_none')}
            rows={historyVM(ctx, rules.history, rules.kind === 'view' && rules.managers.length > 1)}
          />
        </>
      )}
    </TeamFrame>
  );
}
