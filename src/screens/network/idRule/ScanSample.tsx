import { useState } from 'react';
import { Keyboard, Vibration } from 'react-native';
import { CameraReader } from '@/checkin/CameraReader';
import { t } from '@/i18n';
import { Button, Container, Content, Footer, Modal } from '@/ui/kit';
import { type Draft, detailsOfSelection } from './draft';
import { SampleBox } from './SampleBox';

const TEXTS = 'screens.network.scanCodeRule';

interface ScanSampleProps {
  draft: Draft;
  onChange: (change: Partial<Draft>) => void;
}

/** The sample for the rule about codes, and a button that opens the camera to scan one. */
export function ScanSample({ draft, onChange }: ScanSampleProps) {
  const [isOpen, setOpen] = useState(false);
  const open = () => {
    // Otherwise, on Android, the box keeps the focus, and shows the typed text instead of the scanned code.
    Keyboard.dismiss();
    setOpen(true);
  };
  const close = () => setOpen(false);
  const applyCode = (code: string) => {
    Vibration.vibrate();
    close();
    onChange({ sample: code });
  };
  return (
    <>
      <Button full primary onPress={open}>
        {t(`${TEXTS}.StartScan`)}
      </Button>
      <SampleBox
        label={t(`${TEXTS}.ScanCodeRule`)}
        text={draft.sample}
        lines={5}
        onSubmit={sample => onChange({ sample })}
        onSelect={(from, to) => onChange({ details: detailsOfSelection(draft, draft.sample, from, to) })}
      />
      <Modal visible={isOpen} animationType="fade" onRequestClose={close}>
        <Container>
          <Content grayBg>
            <CameraReader tips={t(`${TEXTS}.ScanQRCodeCheckInTips`)} onRead={applyCode} />
          </Content>
          <Footer withPadding>
            <Button full danger style={{ flex: 1 }} onPress={close}>
              {t(`${TEXTS}.Cancel`)}
            </Button>
          </Footer>
        </Container>
      </Modal>
    </>
  );
}
