import { type ReactNode, useState } from 'react';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { MemberWithWaiver } from '../../shared/memberSearch/CandidateRow';
import { type MemberCandidate, WaiverOption } from '../../shared/memberSearch/records';
import { WaiverChoice } from '../../shared/memberSearch/WaiverChoice';
import { JerseyChoice } from '../JerseyChoice';
import type { AddPlayerVm } from './actions';

const TEXTS = 'screens.team.addPlayer';

interface AddDialogProps {
  vm: AddPlayerVm;
  member: MemberCandidate;
  isSending?: boolean;
  onAdd: (waiverOption: number, jerseyNumber: string) => void;
  onClose: () => void;
  /** Dialogs that open above this one. */
  children: ReactNode;
}

/** Adds a member to the team. Staff choose how the waiver is accepted, and which number the member wears. */
export function AddDialog({ vm, member, isSending, onAdd, onClose, children }: AddDialogProps) {
  const [waiverOption, setWaiverOption] = useState<number>(WaiverOption.Acceptable);
  const [jerseyNumber, setJerseyNumber] = useState('');
  return (
    <Dialog visible isSending={isSending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(`${TEXTS}.areYouSureRoAdd`)}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 8 }}>
        <MemberWithWaiver texts={TEXTS} member={member} />
        <WaiverChoice texts={TEXTS} value={waiverOption} onChange={setWaiverOption} />
        {vm.useJerseyNumbers && (
          <JerseyChoice
            label={t(`${TEXTS}.jerseyNumber`)}
            value={jerseyNumber}
            taken={vm.teamJerseyDic}
            onChange={setJerseyNumber}
          />
        )}
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light disabled={isSending} onPress={onClose} style={{ flex: 1 }}>
          {t(`${TEXTS}.cancel`)}
        </Button>
        <LoadingButton
          full
          primary
          isLoading={isSending}
          onPress={() => onAdd(waiverOption, jerseyNumber)}
          style={{ flex: 1 }}
        >
          {t(`${TEXTS}.add`)}
        </LoadingButton>
      </Dialog.Footer>
      {children}
    </Dialog>
  );
}
