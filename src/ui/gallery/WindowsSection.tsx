import { useRef, useState } from 'react';
import { showAlert } from '@/core/prompts';
import { ToastHelper } from '@/core/ToastHelper';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { BulletinBoard } from '@/ui/components/dialog/BulletinBoard';
import { CommonModal } from '@/ui/components/dialog/CommonModal';
import { SignatureView } from '@/ui/components/media/SignatureView';
import { SIDErrorModal } from '@/ui/components/sid/SIDErrorModal';
import { Button, Card } from '@/ui/kit';
import { LONG } from './samples';

const OPTIONS = ['Add', 'Add As Nomad'].map(text => ({ text }));
const CANCEL = { text: 'Cancel', style: 'cancel' } as const;

export function WindowsSection() {
  const confirm = useRef<CommonModal>(null);
  const board = useRef<BulletinBoard>(null);
  const signature = useRef<SignatureView>(null);
  const [isPicking, setPicking] = useState(false);
  const [isIdRefused, setIdRefused] = useState(false);
  const opened = {
    Toast: () => ToastHelper.show(LONG),
    Success: () => ToastHelper.success('已保存'),
    Warning: () => ToastHelper.warning(LONG),
    Alert: () => showAlert('Leave the team?', LONG, [CANCEL, { text: 'Leave', style: 'destructive' }]),
    Choice: () => showAlert('Actions', '', [...OPTIONS, CANCEL], true),
    Confirm: () => confirm.current?.show({ headerSubject: 'Confirm', showModalHeader: true, body: LONG }),
    Sheet: () => board.current?.show(),
    Signature: () => signature.current?.show(true),
    Date: () => setPicking(true),
    'Student ID': () => setIdRefused(true),
  };
  return (
    <Card HVpaddingXS row style={{ gap: 8 }}>
      {Object.entries(opened).map(([name, open]) => (
        <Button key={name} light onPress={open}>
          {name}
        </Button>
      ))}
      <CommonModal ref={confirm} />
      <BulletinBoard
        ref={board}
        title="Share"
        optionList={['globe', 'copy', 'refresh'].map(icon => ({ icon, text: icon }))}
      />
      <SignatureView ref={signature} />
      <DateDialog visible={isPicking} onConfirm={() => setPicking(false)} onCancel={() => setPicking(false)} />
      <SIDErrorModal
        showSIDModal={isIdRefused}
        sidModalData={{ code: 401, message: '' }}
        sidVO={{ label: 'Panther ID' }}
        schoolId=""
        isSendSIDRequestExecuting={false}
        sendSIDRequestFn={() => setIdRefused(false)}
        closeSIDModalFn={() => setIdRefused(false)}
      />
    </Card>
  );
}
