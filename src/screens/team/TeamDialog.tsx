import { messageOf } from '@/core/api/ApiError';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import type { RoleChangeRequest } from './records';
import { SuccessorForm } from './SuccessorForm';
import { DELETE_TEAM, type Successor } from './service';

const TEXTS = 'screens.team.default';

/** The content of the page's dialog. Only one question or message is open at a time. */
export type TeamDialogContent =
  | { kind: 'leave' }
  | { kind: 'successor' }
  | { kind: 'deletion'; sentTextMessage: boolean }
  | { kind: 'captain'; request: RoleChangeRequest }
  /** The server's message, as HTML. */
  | { kind: 'refusal'; message?: string; button: 'ok' | 'back' };

interface TeamDialogProps {
  content: TeamDialogContent;
  successors?: Successor[] | null;
  /** The operation that the dialog has started is running. */
  isBusy?: boolean;
  onLeave: () => void;
  onLeaveAsCaptain: (newCaptainId: string, sentTextMessage: boolean) => void;
  onMakeCaptain: (request: RoleChangeRequest) => void;
  onClose: () => void;
}

export function TeamDialog({ content, successors, isBusy, onLeaveAsCaptain, onClose, ...on }: TeamDialogProps) {
  const renderContent = () => {
    switch (content.kind) {
      case 'leave':
        return <Question text={t(`${TEXTS}.sureLeaveTeam`)} isBusy={isBusy} onConfirm={on.onLeave} onClose={onClose} />;
      case 'captain': {
        const { request } = content;
        const text = t(`${TEXTS}.sureMakeCaptain`, { fullname: request.memberName });
        return <Question text={text} isBusy={isBusy} onConfirm={() => on.onMakeCaptain(request)} onClose={onClose} />;
      }
      case 'deletion': {
        const deleteTeam = () => onLeaveAsCaptain(DELETE_TEAM, content.sentTextMessage);
        return (
          <Question
            text={t(`${TEXTS}.sureDeleteTeam`)}
            isBusy={isBusy}
            disablesCancel
            onConfirm={deleteTeam}
            onClose={onClose}
          />
        );
      }
      case 'successor':
        return <SuccessorForm successors={successors} isBusy={isBusy} onLeave={onLeaveAsCaptain} onClose={onClose} />;
      case 'refusal':
        return (
          <>
            <Dialog.Body>
              <AutoHeightWebView source={{ html: content.message || messageOf() }} maxHeight={480} />
            </Dialog.Body>
            <Dialog.Footer>
              <Button full primary onPress={onClose} style={{ flex: 1 }}>
                {t(`${TEXTS}.${content.button}`)}
              </Button>
            </Dialog.Footer>
          </>
        );
    }
  };
  return (
    <Dialog visible tapOutsideCloseCallBack={onClose}>
      {renderContent()}
    </Dialog>
  );
}

interface QuestionProps {
  text: string;
  isBusy?: boolean;
  /** "Cancel" is disabled while the answer is being sent. */
  disablesCancel?: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

const Question = ({ text, isBusy, disablesCancel, onConfirm, onClose }: QuestionProps) => (
  <>
    <Dialog.Body style={{ padding: 20 }}>
      <Text style={{ lineHeight: 21 }}>{text}</Text>
    </Dialog.Body>
    <Dialog.Footer>
      <Button full light disabled={disablesCancel && isBusy} onPress={onClose} style={{ flex: 1 }}>
        {t(isBusy && !disablesCancel ? 'components.frame.close' : `${TEXTS}.cancel`)}
      </Button>
      <LoadingButton full primary isLoading={isBusy} onPress={onConfirm} style={{ flex: 1 }}>
        {t(`${TEXTS}.ok`)}
      </LoadingButton>
    </Dialog.Footer>
  </>
);
