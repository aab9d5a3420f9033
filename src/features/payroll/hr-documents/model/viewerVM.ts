/*
 * Decides what the document viewer shows around or instead of a document. A state goes in, and
 * either the content is open and no message is made, or the state's row in a table is translated
 * into icon, title, body and action. The same state also decides on the footer, while the page
 * position matters only once the content is open. The screen for a document that isn't there uses
 * the message part alone.
 */
import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { HeaderChip } from '../../enclave/headerChip';
import type { Message } from '../../enclave/StateMessage';
import type { EmployeeDocument } from '../data/documentsSource';
import type { DocumentOpen } from '../data/openDocument';
import { documentTitle } from './documentsVM';

/**
 * Shared by the states where trying again is not offered; label is still a translation key here.
 */
const BACK = { does: 'back', label: 'common.back' } as const;

/** What stands in place of a document: icon, title, body and action. */
const STATES = {
  opening: ['clock', null, 'payroll.opening', null],
  opens_online: ['wifioff', 'payroll.opens_when_youre_online', 'payroll.opens_online_document_body', null],
  not_available: ['alert', 'payroll.not_available_right_now', 'payroll.not_available_body', BACK],
  check_failed: [
    'alert',
    'payroll.file_couldnt_be_checked',
    'payroll.file_check_body',
    { does: 'retry', label: 'payroll.download_again' },
  ],
  unsupported: ['doc', 'payroll.cant_be_shown_in_the_app', 'payroll.unsupported_body', BACK],
  failed: ['alert', 'today.couldnt_reach_tarvo', null, { does: 'retry', label: 'today.try_again' }],
  locked: ['alert', null, null, null],
  missing: ['alert', null, 'payroll.document_not_here', BACK],
} as const;

/**
 * Reads the state's row by position, so the order icon, title, body, action must hold in the whole
 * table. The action is copied with its key replaced by the translated label, which leaves the
 * shared constant untouched; a null action becomes undefined.
 */
export function viewerMessage(ctx: ViewContext, state: keyof typeof STATES): Message {
  const [icon, title, body, action] = STATES[state];
  return {
    icon,
    title: tx(ctx, title),
    body: tx(ctx, body),
    action: action ? { ...action, label: ctx.t(action.label) } : undefined,
  };
}

interface Input {
  readonly document: EmployeeDocument;
  /**
   * Opening stands for the time before any result exists.
   */
  readonly state: DocumentOpen['kind'] | 'opening';
  readonly onPhone: boolean;
  readonly page: { readonly n: number; readonly of: number } | null;
}

export function viewerVM(ctx: ViewContext, { document, state, onPhone, page }: Input) {
  const { t } = ctx;
  // These two kinds have no row in STATES. A new kind of DocumentOpen needs a row there or a place
  // in this test, otherwise the viewerMessage call below no longer type-checks.
  const isOpen = state === 'file' || state === 'bytes';
  const chip: HeaderChip | null = onPhone ? { tone: 'blue', icon: 'check', text: t('payroll.offline') } : null;
  // Built even while page is null, which gives the text "undefined"; the check on page further
  // down keeps that off the screen.
  const numbers = { page: String(page?.n), pages: String(page?.of) };
  // The footer is for sensitive documents only, while opening or once open, and gives way when a
  // message such as failed or locked is up. The page bar needs an open document of more than one
  // page and a position of at least 1: page 2 of 5 shows it, page 1 of 1 does not.
  return {
    title: documentTitle(ctx, document),
    chip,
    message: isOpen ? null : viewerMessage(ctx, state),
    footer:
      document.payroll_sensitive && (state === 'opening' || !lookUp(STATES, state))
        ? { title: t('payroll.shown_inside_the_app_only'), text: t('payroll.it_never_opens_in_a_browser') }
        : null,
    pages:
      isOpen && page && page.of > 1 && page.n >= 1
        ? {
            text: t('payroll.page_of_pages', numbers),
            a11y: t('payroll.page_of_pages_a11y', numbers),
            current: page.n,
            count: page.of,
          }
        : null,
  };
}
