import { textOf } from '@/core/feature/parse';
import type { TodayVariant } from '@/core/feature/todayVariant';
import { isolate } from '@/core/format/bidi';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { DocumentButton } from '@/features/documents/DocumentButton';
import { OwnerLetter } from '@/features/documents/OwnerLetter';
import { teamReportPath } from '@/features/hr/links';
import { showTeamReport } from '@/features/hr/showTeamReport';
import { TeamReportCard } from '@/features/hr/TeamReportCard';
import { TeamVoiceNote } from '@/features/hr/TeamVoiceNote';
import type { ApprovalRow } from '@/features/requests/approvalRows';

interface Props {
  ctx: ViewContext;
  item: ApprovalRow;
  /** Of the one who reviews it. */
  variant: TodayVariant;
  online: boolean;
  onOpen: (path: string) => void;
}

const WITH_LETTER: ReadonlySet<string> = new Set(['leave', 'reimbursement']);

/** What the server knows of a request beside its fields. Without a line there is none of it, and he can decide all the same. */
export function ReviewExtras({ ctx, item, variant, online, onOpen }: Props) {
  const { id, type, version, detail, actions } = item;
  const { ownerStep = false, document = null } = detail?.owner ?? {};
  const documentId = textOf(document?.['id']);
  const signed = tx(ctx, 'owner.view_signed_document', { no: isolate(textOf(document?.['documentNo']) ?? '') });
  const isTeam = type === 'team_request';
  return (
    <>
      {isTeam && online && detail?.has_voice_note && <TeamVoiceNote ctx={ctx} requestId={id} />}
      {isTeam && showTeamReport({ online, actions, variant }) && (
        <TeamReportCard
          ctx={ctx}
          requestId={id}
          onOpenPdf={(period) => onOpen(teamReportPath(id, period, ctx.t('team_request.report_title')))}
        />
      )}
      {ownerStep && WITH_LETTER.has(type) && <OwnerLetter key={`${id}:${version}`} ctx={ctx} type={type} id={id} />}
      {documentId && signed && <DocumentButton id={documentId} label={signed} />}
    </>
  );
}
