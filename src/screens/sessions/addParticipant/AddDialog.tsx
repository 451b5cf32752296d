import { useState } from 'react';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { MemberWithWaiver } from '../../shared/memberSearch/CandidateRow';
import { type MemberCandidate, WaiverOption } from '../../shared/memberSearch/records';
import { WaiverChoice } from '../../shared/memberSearch/WaiverChoice';
import type { SessionArea } from '../records';

interface AddDialogProps {
  area: SessionArea;
  member: MemberCandidate;
  /** The session is full. */
  hasWaitlist?: boolean;
  /** Which of the two buttons has a pending request. */
  sending?: 'session' | 'waitlist';
  onAdd: (waiverOption: number, isAddedToWaitlist: boolean) => void;
  onClose: () => void;
}

/** Adds a member to a session or to its waitlist. Staff also choose how the member's waiver is handled. */
export function AddDialog({ area, member, hasWaitlist, sending, onAdd, onClose }: AddDialogProps) {
  const texts = `screens.${area}.addParticipant` as const;
  const [waiverOption, setWaiverOption] = useState<number>(WaiverOption.Acceptable);
  const style = !hasWaitlist && { flex: 1 };
  return (
    <Dialog visible isSending={!!sending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(`${texts}.areYouSureToAdd`)}</Text>
        {hasWaitlist && (
          <Text xs danger>
            {t(`${texts}.exceedCapacityMessage`)}
          </Text>
        )}
      </Dialog.Header>
      <Dialog.Body style={{ gap: 8 }}>
        <MemberWithWaiver texts={texts} member={member} />
        <WaiverChoice texts={texts} value={waiverOption} onChange={setWaiverOption} />
      </Dialog.Body>
      <Dialog.Footer style={hasWaitlist && { flexDirection: 'column' }}>
        <Button full light style={style} disabled={!!sending} onPress={onClose}>
          {t(`${texts}.cancel`)}
        </Button>
        <LoadingButton
          full
          primary
          style={style}
          disabled={!!sending}
          isLoading={sending === 'session'}
          onPress={() => onAdd(waiverOption, false)}
        >
          {t(`${texts}.addToSession`)}
        </LoadingButton>
        {hasWaitlist && (
          <LoadingButton
            full
            warning
            disabled={!!sending}
            isLoading={sending === 'waitlist'}
            onPress={() => onAdd(waiverOption, true)}
          >
            {t(`${texts}.addToWaitlist`)}
          </LoadingButton>
        )}
      </Dialog.Footer>
    </Dialog>
  );
}
