import { type ReactNode, useState } from 'react';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { Text } from '@/ui/kit';
import type { AddMemberTexts } from '../schoolForm/records';
import { MemberWithWaiver } from './CandidateRow';
import type { MemberCandidate } from './records';

interface UpdateSidDialogProps {
  texts: AddMemberTexts;
  sidAlias: string;
  member: MemberCandidate;
  isSending?: boolean;
  /** `sid` is what the staff have entered. */
  renderButtons: (sid: string) => ReactNode;
  onClose: () => void;
}

/** Corrects a member's student ID if it is not on the school's sheet. */
export function UpdateSidDialog({ texts, sidAlias, member, isSending, renderButtons, onClose }: UpdateSidDialogProps) {
  const [sid, setSid] = useState(member.sidValue ?? '');
  return (
    <Dialog visible isSending={isSending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(`${texts}.updateSID`)}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 8 }}>
        <MemberWithWaiver texts={texts} member={member} />
        <TextRow
          label={sidAlias}
          placeholder={sidAlias}
          keyboardType="ascii-capable"
          value={sid}
          onChangeText={setSid}
        />
      </Dialog.Body>
      <Dialog.Footer style={{ flexDirection: 'column' }}>{renderButtons(sid)}</Dialog.Footer>
    </Dialog>
  );
}
