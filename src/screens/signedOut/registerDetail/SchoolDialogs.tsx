import { useRef, useState } from 'react';
import type { ApiError } from '@/core/api/ApiError';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Picker } from '@/ui/components/picker/Picker';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Input, Item, Text } from '@/ui/kit';
import { ErrorLine } from '../SignedOutFrame';
import { type NetworkItem, NO_SCHOOL } from '../schools';

interface MatchedSchoolDialogProps {
  visible: boolean;
  schools: NetworkItem[];
  onSelect: (school: NetworkItem) => void;
  onCancel: () => void;
}

/** Asks for the school if several schools match the e-mail address. */
export function MatchedSchoolDialog({ visible, schools, onSelect, onCancel }: MatchedSchoolDialogProps) {
  const [school, setSchool] = useState<NetworkItem>();
  const select = () =>
    school ? onSelect(school) : ToastHelper.warning(t('screens.registerDetail.pleaseSelectASchool'));
  return (
    <Dialog visible={visible} animationType="slide" tapOutsideCloseCallBack={onCancel}>
      <Dialog.Body style={{ gap: 10 }}>
        <Text>{t('screens.registerDetail.selectEmail')}</Text>
        <Item regular>
          <Picker selectedValue={school} onValueChange={setSchool} iosHeader={NO_SCHOOL.name}>
            {schools.map(item => (
              <Picker.Item key={item.id} label={item.name} value={item} />
            ))}
          </Picker>
        </Item>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light style={{ flex: 1 }} onPress={onCancel}>
          {t('screens.registerDetail.cancel')}
        </Button>
        <Button full primary style={{ flex: 1 }} onPress={select}>
          {t('screens.registerDetail.select')}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}

interface JoinRequestDialogProps {
  /** The server's message. The dialog is open while there is one. */
  refusal: string | null;
  domains?: string[] | null;
  isSending: boolean;
  /** The error of the request to join. */
  error?: ApiError | null;
  onSend: (message: string) => void;
  onCancel: () => void;
}

/**
 * Tells the user that the school doesn't accept their e-mail address. They can create the account with a request to
 * join.
 */
export function JoinRequestDialog({ refusal, domains, isSending, error, onSend, onCancel }: JoinRequestDialogProps) {
  const [message, setMessage] = useState('');
  // Keep the text until the dialog has closed.
  const said = useRef(refusal);
  said.current = refusal ?? said.current;
  // The text has two lines: which e-mail addresses the school accepts, and that others can ask to join. If the school's
  // domains are unknown, the server's message replaces the first line.
  const text = t('screens.registerDetail.shouldMatchEmail', { schoolDomainString: (domains ?? []).join(', ') });
  const [rule, request] = text.split('\n').map(line => line.trim());
  return (
    <Dialog visible={refusal !== null} animationType="slide" tapOutsideCloseCallBack={onCancel}>
      <Dialog.Body style={{ gap: 10 }}>
        <ErrorLine error={error} />
        <Text style={{ lineHeight: 20 }}>{domains?.length ? rule : said.current}</Text>
        <Text style={{ lineHeight: 20 }}>{request}</Text>
        <Item regular>
          <Input
            value={message}
            onChangeText={setMessage}
            placeholder={t('screens.registerDetail.enterRequestMessage')}
            autoCorrect={false}
            autoCapitalize="none"
          />
        </Item>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light style={{ flex: 1 }} onPress={onCancel}>
          {t('screens.registerDetail.cancel')}
        </Button>
        <LoadingButton
          full
          primary
          style={{ flex: 1, paddingHorizontal: 8 }}
          isLoading={isSending}
          onPress={() => onSend(message)}
        >
          {t('screens.registerDetail.createAccount')}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}
