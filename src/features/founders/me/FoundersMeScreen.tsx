/*
 * Stacks the area's settings in one frame: access, language, assistant and the way to the regular
 * app. The screen sets only their order and the titles between them. The parts themselves get no
 * props, so each can be moved without wiring. `AssistantSettings` has no `FoundersSection` before
 * it here, unlike its neighbours.
 */
import { useT } from '@/core/lang/useT';

import { AssistantSettings } from '../ask/AssistantSettings';
import { FoundersFrame } from '../kit/FoundersFrame';
import { FoundersHeader } from '../kit/FoundersHeader';
import { FoundersSection } from '../kit/FoundersSection';
import { IconNote } from '../kit/IconNote';
import { AccessList } from './AccessList';
import { LanguageSwitch } from './LanguageSwitch';
import { RegularAppRow } from './RegularAppRow';

/** The area's settings. */
export function FoundersMeScreen() {
  const t = useT();
  return (
    <FoundersFrame>
      <FoundersHeader title={t('founders.settings_title')} sub={t('founders.settings_sub')} />
      <FoundersSection title={t('founders.who_has_access')} />
      <AccessList />
      <IconNote icon="lock" text={t('founders.access_lock_note')} />
      <FoundersSection title={t('founders.language')} />
      <LanguageSwitch />
      <AssistantSettings />
      <FoundersSection title={t('founders.section_app')} />
      <RegularAppRow />
    </FoundersFrame>
  );
}
