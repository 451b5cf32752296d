import { useState } from 'react';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, redirectCardSwipes, Text } from '@/ui/kit';
import { type CreateAccountInfo, type StatusSettingVo, statusOptions, TEXTS } from './records';

interface AccountDialogProps {
  /** The school's data about the person. */
  known: CreateAccountInfo;
  statuses?: StatusSettingVo;
  isSending?: boolean;
  onCreate: (account: CreateAccountInfo) => void;
  onClose: () => void;
}

/** Creates an account for a person whose ID the school knows, and checks them in. */
export function AccountDialog({ known, statuses, isSending, onCreate, onClose }: AccountDialogProps) {
  const [account, setAccount] = useState(known);
  const field = (name: 'firstName' | 'lastName' | 'email', label: string) => {
    const change = (text: string) => setAccount({ ...account, [name]: text });
    return <TextRow label={label} value={account[name]} onChangeText={change} {...redirectCardSwipes(change)} />;
  };
  return (
    <Dialog visible isSending={isSending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text strong>{t(`${TEXTS}.CreateAccountForm`)}</Text>
      </Dialog.Header>
      <Dialog.Body>
        {field('firstName', t(`${TEXTS}.FirstName`))}
        {field('lastName', t(`${TEXTS}.LastName`))}
        {field('email', t(`${TEXTS}.Email`))}
        <PickerRow<CreateAccountInfo['gender']>
          label={t(`${TEXTS}.PlayAs`)}
          value={account.gender}
          isPreset
          options={[
            { label: t(`${TEXTS}.Male`), value: 'male' },
            { label: t(`${TEXTS}.Female`), value: 'female' },
          ]}
          onChange={gender => gender && setAccount({ ...account, gender })}
        />
        {statuses && (
          <PickerRow
            label={statuses.statusTitle}
            value={account.status}
            isPreset
            options={statusOptions(statuses)}
            onChange={status => status !== null && setAccount({ ...account, status })}
          />
        )}
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light style={{ flex: 1 }} disabled={isSending} onPress={onClose}>
          {t(`${TEXTS}.Cancel`)}
        </Button>
        <LoadingButton full primary style={{ flex: 1 }} isLoading={isSending} onPress={() => onCreate(account)}>
          {t(`${TEXTS}.CreateAccount`)}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}
