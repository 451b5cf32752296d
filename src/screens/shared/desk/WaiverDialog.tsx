import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { Consent } from '../schoolForm/waiver';
import { TEXTS } from './records';

const LONGEST = 250;

interface WaiverDialogProps {
  /** Markup. */
  content?: string;
  /** The server's message if the member has only signed an older waiver. */
  notice?: string;
  wasAccepted: boolean;
  isSending?: boolean;
  onSend: (isAccepted: boolean) => void;
  onClose: () => void;
}

/** Shows the waiver, so that the member can accept it at the desk. */
export function WaiverDialog({ content, notice, wasAccepted, isSending, onSend, onClose }: WaiverDialogProps) {
  /** The text that the member has accepted. If a newer text arrives while the dialog is open, the tick disappears. */
  const [accepted, accept] = useState(wasAccepted && content);
  const isAccepted = accepted === content;
  return (
    <Dialog visible isSending={isSending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text strong>{t(`${TEXTS}.Waiver`)}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 12 }}>
        {notice !== undefined && (
          <Text white center style={styles.notice}>
            {notice}
          </Text>
        )}
        <AutoHeightWebView source={{ html: formatToHtmlString(content ?? '') }} maxHeight={LONGEST} />
        <Consent
          text={`${TEXTS}.AcceptTermNote`}
          isGiven={isAccepted}
          onChange={isGiven => accept(isGiven && content)}
        />
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light style={{ flex: 1 }} disabled={isSending} onPress={onClose}>
          {t(`${TEXTS}.Cancel`)}
        </Button>
        <LoadingButton
          full
          primary
          style={{ flex: 1 }}
          disabled={notice !== undefined && !isAccepted}
          isLoading={isSending}
          onPress={() => onSend(isAccepted)}
        >
          {t(notice === undefined ? `${TEXTS}.OK` : `${TEXTS}.addAndAddWaiver`)}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  notice: { padding: 8, borderRadius: 4, lineHeight: 20, backgroundColor: AppColors.brand.warning },
});
