import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Input, Item, Text } from '@/ui/kit';

const TEXTS = 'screens.network.messageCenter';

interface SaveListDialogProps {
  name: string;
  onChangeName: (name: string) => void;
  isSaving?: boolean;
  onSave: () => void;
  onClose: () => void;
}

/** Asks for the name under which the recipients will be saved. */
export function SaveListDialog({ name, onChangeName, isSaving, onSave, onClose }: SaveListDialogProps) {
  const save = () => {
    if (isSaving) return;
    if (name) onSave();
    else showAlert('', t(`${TEXTS}.PleaseEnterADisListName`), [{ text: t(`${TEXTS}.Close`), style: 'cancel' }]);
  };
  return (
    <Dialog visible tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text strong>{t(`${TEXTS}.SaveAsFilter`)}</Text>
      </Dialog.Header>
      <Dialog.Body>
        <Item regular>
          <Input
            value={name}
            onChangeText={onChangeName}
            onSubmitEditing={save}
            placeholder={t(`${TEXTS}.EnterFilterName`)}
            autoFocus
          />
        </Item>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={{ flex: 1 }}>
          {t(`${TEXTS}.Cancel`)}
        </Button>
        <LoadingButton full primary isLoading={isSaving} onPress={save} style={{ flex: 1 }}>
          {t(`${TEXTS}.Save`)}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}
