import type { ReactNode } from 'react';
import { t } from '@/i18n';
import { AccountDialog } from './AccountDialog';
import { OfferDialog } from './OfferDialog';
import {
  type CheckInRequest,
  type CheckInView,
  type CreateAccountInfo,
  type DialogAction,
  type Offer,
  type SwipePlayer,
  TEXTS,
} from './records';
import { SuccessDialog } from './SuccessDialog';
import { WaiverDialog } from './WaiverDialog';

/** The result of a check-in. If it was refused, its dialog can send `request` again, with changes. */
export type CheckInResult =
  | { kind: 'success'; player: SwipePlayer }
  | { kind: 'waiver'; request: CheckInRequest; notice?: string }
  | { kind: 'account'; request: CheckInRequest; known: CreateAccountInfo }
  | { kind: 'offer'; request: CheckInRequest; offer: Offer }
  | { kind: 'unknown'; request: CheckInRequest; actions: DialogAction[] };

interface CheckInDialogProps {
  result: CheckInResult;
  view: CheckInView;
  isSending: boolean;
  onSend: (request: CheckInRequest) => void;
  onCreate: (request: CheckInRequest) => void;
  onClose: () => void;
  /** Shown in the dialog after a successful check-in. */
  children: ReactNode;
}

/**
 * Shows the result of a check-in. After a refusal, the dialog stays open until its own request succeeds or leads to
 * another dialog, or until the staff close it.
 */
export function CheckInDialog({ result, view, isSending, onSend, onCreate, onClose, children }: CheckInDialogProps) {
  if (result.kind === 'success') {
    return (
      <SuccessDialog player={result.player} onClose={onClose}>
        {children}
      </SuccessDialog>
    );
  }
  const { request } = result;
  const frame = { isSending, onClose };
  const choice = { teams: view.teams?.slice(0, 2), teamId: request.teamId };
  switch (result.kind) {
    case 'waiver': {
      const { notice } = result;
      const permission = notice === undefined ? {} : { ignoreNotMostRecentWaiver: true };
      return (
        <WaiverDialog
          key={notice}
          {...frame}
          content={view.waiver?.content}
          notice={notice}
          wasAccepted={request.isAcceptTerms}
          onSend={isAcceptTerms =>
            onSend({ ...request, ...permission, isAcceptTerms, checkIfNeedShowPaymentAlert: true })
          }
        />
      );
    }
    case 'account': {
      const allowed = { isCreateAccounts: true, isAddEligibleParticipants: true };
      return (
        <AccountDialog
          key={JSON.stringify(result.known)}
          {...frame}
          known={result.known}
          statuses={view.statusSettingVo}
          onCreate={createAccountInfo => onCreate({ ...request, ...allowed, createAccountInfo })}
        />
      );
    }
    case 'offer': {
      const { title, message, joinsTeam, text, permission } = result.offer;
      const again: DialogAction = { text, onPress: teamId => onSend({ ...request, ...permission, teamId }) };
      return (
        <OfferDialog
          {...frame}
          {...choice}
          teams={joinsTeam ? choice.teams : undefined}
          title={title}
          message={message}
          actions={[again]}
        />
      );
    }
    case 'unknown': {
      const message = t(`${TEXTS}.SidNotMatchMsg`, { studentId: request.entityId });
      return <OfferDialog {...frame} {...choice} message={message} actions={result.actions} />;
    }
  }
}
