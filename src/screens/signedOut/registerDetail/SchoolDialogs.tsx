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

/** Several schools know the person's mail address: which one is it? */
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
  /** What the server says; the dialog shows while there is something. */
  refusal: string | null;
  domains?: string[] | null;
  isSending: boolean;
  /** Why the request itself failed. */
  error?: ApiError | null;
  onSend: (message: string) => void;
  onCancel: () => void;
}

/** The mail address is none of the school's: the account can be created with a request to join it. */
export function JoinRequestDialog({ refusal, domains, isSending, error, onSend, onCancel }: JoinRequestDialogProps) {
  const [message, setMessage] = useState('');
  // What it says stays until the dialog is out of sight.
  const said = useRef(refusal);
  said.current = refusal ?? said.current;
  // Which addresses the school takes, and that one may ask to join without: the server has words for the former alone.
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
