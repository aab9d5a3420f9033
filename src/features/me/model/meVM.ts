import { initials, pick, run, type BilingualName } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { Language, TextKey } from '@/core/lang/i18n';
import type { BiometricLabel } from '@/core/lock/biometrics';
import type { SessionKind } from '@/core/session/tokens/accessToken';
import { CARD_PATH } from '@/features/directory/links';
import { SIGNATURE_PATH } from '@/features/documents/links';
import type { MeRowModel, MeSectionModel } from '@/ui/looks/me/MeSection';

import type { MeBootstrap } from '../data/meBootstrap';
import type { NotificationPrefs } from '../data/notificationPrefs';
import {
  prefsServed,
  sampleApproversServed,
  signatureServed,
  teamRulesServed,
  teamStructureServed,
  workCardServed,
} from '../data/served';
import {
  DETAILS_PATH,
  FEEDBACK_PATH,
  GUIDE_PATH,
  HOME_SHORTCUTS_PATH,
  LANGUAGE_PATH,
  NOTIFICATIONS_PATH,
  OFFLINE_PATH,
  PASSWORD_PATH,
  PO_ALERTS_PATH,
  SAMPLE_APPROVERS_PATH,
  TEAM_RULES_PATH,
  TEAM_STRUCTURE_PATH,
} from '../links';
import { visibleCategories } from './notificationsVM';
import { lastSyncText, megabytes } from './syncTexts';

/** What the phone knows, for the Me tab. */
export interface MeFacts {
  readonly boot: MeBootstrap | null;
  readonly sessionKind: SessionKind;
  readonly fallbackName: string | null;
  readonly platform: string;
  /** `label` is null on a phone without biometrics. */
  readonly biometric: { readonly label: BiometricLabel | null; readonly on: boolean };
  readonly prefs: NotificationPrefs;
  /** How the employee's account stands with the purchase orders. */
  readonly po: { readonly state: string } | null;
  readonly lastSyncAt: string | null;
  readonly libraryBytes: number;
  /** Purchase orders are all that the employee does. */
  readonly workOnly: boolean;
  readonly appLang: Language;
  readonly hrLang: Language | null;
  /** Of the installed build, and of the app that runs in it. */
  readonly nativeVersion: string | null;
  readonly version: string | null;
}

export interface MeHeaderModel {
  readonly initials: string;
  readonly name: string;
  readonly role: string | null;
  readonly manager: string | null;
}

export interface MeModel {
  readonly state: 'ready' | 'loading';
  readonly title: string | null;
  readonly header: MeHeaderModel;
  readonly sections: readonly MeSectionModel[];
  readonly signOut: string | null;
  readonly version: string | null;
}

/** A team alone says nothing. */
function roleLine(ctx: ViewContext, job: BilingualName | null, team: BilingualName | null): string | null {
  const [jobText, teamText] = [run(job, ctx.lang), run(team, ctx.lang)];
  if (!jobText) return null;
  return teamText ? tx(ctx, 'me.job_title_team', { job_title: jobText, team: teamText }) : jobText;
}

function headerOf(ctx: ViewContext, { boot, fallbackName }: MeFacts): MeHeaderModel {
  const { name, job_title: job = null, team = null, manager } = boot?.employee ?? {};
  const known = pick(name, ctx.lang) || fallbackName?.trim() || '';
  const managerName = run(manager, ctx.lang);
  return {
    initials: initials(name ?? { ar: known, en: known }, ctx.lang),
    name: known,
    role: roleLine(ctx, job, team),
    manager: managerName ? tx(ctx, 'me.your_manager_name', { name: managerName }) : null,
  };
}

/** Says how many of the offered kinds of notifications are on. */
function categoriesMeta(
  ctx: ViewContext,
  { categories }: NotificationPrefs,
  visible: readonly string[],
): string | null {
  const total = visible.length;
  const on = visible.filter((id) => categories[id]).length;
  if (on === total) return tx(ctx, 'me.all_categories_on');
  if (on === 0) return tx(ctx, 'me.all_categories_off');
  return tx(ctx, 'me.categories_on_of_total', { on, total, count: total });
}

function languageMeta(ctx: ViewContext, { appLang, hrLang }: MeFacts): string | null {
  const language = tx(ctx, appLang === 'ar' ? 'services.arabic' : 'me.english');
  return language && hrLang === appLang ? tx(ctx, 'me.language_from_hr_card', { language }) : language;
}

const UNLOCK: Readonly<Record<BiometricLabel, TextKey>> = {
  face_id: 'common.unlock_with_face_id',
  touch_id: 'login.unlock_with_touch_id',
  fingerprint: 'me.unlock_with_fingerprint',
};

type RowSpec = Pick<MeRowModel, 'key' | 'icon'> & Partial<Omit<MeRowModel, 'title'>> & { readonly title: TextKey };

function section(
  ctx: ViewContext,
  key: string,
  titleKey: TextKey,
  rows: readonly (RowSpec | null | false)[],
): MeSectionModel {
  return {
    key,
    title: tx(ctx, titleKey),
    rows: rows.flatMap((row): MeRowModel[] => {
      const title = row && tx(ctx, row.title);
      return title ? [{ tone: 'stone', meta: null, target: null, ...row, title }] : [];
    }),
  };
}

function accountRows({ boot, sessionKind }: MeFacts): readonly (RowSpec | false)[] {
  const isCard = sessionKind === 'card';
  return [
    isCard &&
      workCardServed(boot) && {
        key: 'work_card',
        icon: 'person',
        tone: 'blue',
        title: 'po.me_work_card',
        target: CARD_PATH,
      },
    isCard && { key: 'details', icon: 'person', title: 'me.my_details', target: DETAILS_PATH },
  ];
}

function biometricRow(ctx: ViewContext, { biometric: { label, on } }: MeFacts): RowSpec | null {
  return (
    label && {
      key: 'biometric',
      icon: label === 'fingerprint' ? 'fingerprint' : 'faceid',
      tone: 'blue',
      title: UNLOCK[label],
      meta: tx(ctx, 'me.for_the_app_pay_and_documents'),
      toggle: { on, action: 'biometric' },
    }
  );
}

function securityRows(ctx: ViewContext, facts: MeFacts): readonly (RowSpec | null | false)[] {
  const device = tx(ctx, facts.platform === 'ios' ? 'me.device_iphone' : 'me.device_android');
  return [
    biometricRow(ctx, facts),
    facts.sessionKind === 'card' && {
      key: 'password',
      icon: 'lock',
      title: 'me.change_password',
      meta: tx(ctx, 'me.change_password_desc'),
      target: PASSWORD_PATH,
    },
    {
      key: 'device',
      icon: 'phone',
      title: 'me.this_device',
      meta: device && tx(ctx, 'me.device_tied_to_this_phone', { device }),
    },
  ];
}

function notificationsRow(ctx: ViewContext, { boot, sessionKind, prefs }: MeFacts): RowSpec | null {
  if (sessionKind !== 'card' || !prefsServed(boot)) return null;
  return {
    key: 'notifications',
    icon: 'inbox',
    title: 'me.notifications',
    meta: categoriesMeta(ctx, prefs, visibleCategories(boot)),
    target: NOTIFICATIONS_PATH,
  };
}

/** Rows for who may settle something for others. */
function leadingRows(ctx: ViewContext, { boot }: MeFacts): readonly (RowSpec | false)[] {
  return [
    sampleApproversServed(boot) && {
      key: 'samples',
      icon: 'check',
      title: 'sales.sample_approvals',
      target: SAMPLE_APPROVERS_PATH,
    },
    teamRulesServed(boot) && { key: 'team_rules', icon: 'users', title: 'me.team_rules', target: TEAM_RULES_PATH },
    teamStructureServed(boot) &&
      !teamRulesServed(boot) && {
        key: 'team_structure',
        icon: 'users',
        title: 'me.team_structure',
        target: TEAM_STRUCTURE_PATH,
      },
    signatureServed(boot) && {
      key: 'signature',
      icon: 'pencil',
      title: 'owner.my_signature',
      meta: tx(ctx, 'owner.change_signature_meta'),
      target: SIGNATURE_PATH,
    },
  ];
}

function settingsRows(ctx: ViewContext, facts: MeFacts): readonly (RowSpec | null | false)[] {
  const isCard = facts.sessionKind === 'card';
  return [
    { key: 'language', icon: 'globe', title: 'me.language', meta: languageMeta(ctx, facts), target: LANGUAGE_PATH },
    isCard && {
      key: 'home_shortcuts',
      icon: 'grid',
      title: 'me.home_shortcuts',
      meta: tx(ctx, 'me.home_shortcuts_desc'),
      target: HOME_SHORTCUTS_PATH,
    },
    notificationsRow(ctx, facts),
    facts.po?.state === 'linked' && {
      key: 'po_alerts',
      icon: 'inbox',
      tone: 'blue',
      title: 'po.me_alerts',
      meta: tx(ctx, 'po.me_alerts_meta'),
      target: PO_ALERTS_PATH,
    },
    isCard && {
      key: 'offline',
      icon: 'refresh',
      title: 'me.offline_and_sync',
      meta: lastSyncText(ctx, 'saved', facts.lastSyncAt, megabytes(facts.libraryBytes)),
      target: OFFLINE_PATH,
    },
    ...(isCard && !facts.workOnly ? leadingRows(ctx, facts) : []),
  ];
}

const aboutRows = (ctx: ViewContext, { nativeVersion: version }: MeFacts): readonly RowSpec[] => [
  {
    key: 'guide',
    icon: 'play',
    tone: 'blue',
    title: 'me.app_guide',
    meta: tx(ctx, 'me.app_guide_desc'),
    target: GUIDE_PATH,
  },
  {
    key: 'check_update',
    icon: 'refresh',
    tone: 'blue',
    title: 'me.update_app',
    meta: version ? tx(ctx, 'me.update_app_meta', { version }) : null,
    action: 'check_update',
  },
];

const helpRows = (ctx: ViewContext, { sessionKind }: MeFacts): readonly (RowSpec | false)[] => [
  sessionKind === 'card' && {
    key: 'feedback',
    icon: 'mega',
    tone: 'blue',
    title: 'feedback.me_row',
    meta: tx(ctx, 'feedback.me_row_meta'),
    target: FEEDBACK_PATH,
  },
  {
    key: 'contact_hr',
    icon: 'users',
    title: 'me.contact_hr',
    meta: tx(ctx, 'me.to_update_your_details_or_reset'),
    action: 'contact_hr',
  },
];

/** The whole Me tab. */
export function meVM(ctx: ViewContext, facts: MeFacts): MeModel {
  const header = headerOf(ctx, facts);
  const isReady = facts.sessionKind !== 'card' || facts.boot !== null || header.name !== '';
  const sections = [
    section(ctx, 'account', 'me.my_account', accountRows(facts)),
    section(ctx, 'security', 'me.security', securityRows(ctx, facts)),
    section(ctx, 'settings', 'me.settings', settingsRows(ctx, facts)),
    section(ctx, 'about', 'me.about_the_app', aboutRows(ctx, facts)),
    section(ctx, 'help', 'me.help', helpRows(ctx, facts)),
  ];
  return {
    state: isReady ? 'ready' : 'loading',
    title: tx(ctx, 'common.me'),
    header,
    sections: sections.filter(({ rows }) => rows.length > 0),
    signOut: tx(ctx, 'me.sign_out'),
    version: facts.version ? tx(ctx, 'me.tarvo_version', { version: facts.version }) : null,
  };
}
