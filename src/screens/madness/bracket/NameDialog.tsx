import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { FormInput } from '../FormInput';
import type { MadnessBracketState } from './actions';

const TEXTS = 'screens.madness.bracket';
type Form = MadnessBracketState['changeNameModalObj'];

interface NameDialogProps {
  form: Form;
  isSaving?: boolean;
  isDeleting?: boolean;
  onChange: (fields: Partial<Form>) => void;
  onSave: () => void;
  onDelete: () => void;
  onClose: () => void;
}

/** Renames a bracket, or deletes it. */
export const NameDialog = ({ form, isSaving, isDeleting, onChange, onSave, onDelete, onClose }: NameDialogProps) => (
  <Dialog visible={form.show} isSending={isSaving} tapOutsideCloseCallBack={onClose}>
    <Dialog.Header>
      <Text>{t(`${TEXTS}.UpdateYourbracketname`)}</Text>
    </Dialog.Header>
    <Dialog.Body style={{ gap: 8 }}>
      <Text muted numberOfLines={1}>
        {t(`${TEXTS}.Yourbracketname`)}
      </Text>
      <FormInput
        value={form.bracketName}
        placeholder={t(`${TEXTS}.Yourbracketname`)}
        isInvalid={form.isTouched && !form.isValid}
        onChangeText={bracketName => onChange({ bracketName })}
        onBlur={() => onChange({ isTouched: true })}
      />
    </Dialog.Body>
    <Dialog.Footer>
      <Button full light onPress={onClose} style={{ flex: 1 }}>
        {t(`${TEXTS}.Close`)}
      </Button>
      <LoadingButton full danger bordered isLoading={isDeleting} onPress={onDelete} style={{ flex: 1 }}>
        {t(`${TEXTS}.Delete`)}
      </LoadingButton>
      <LoadingButton full primary isLoading={isSaving} onPress={onSave} style={{ flex: 1 }}>
        {t(`${TEXTS}.Save`)}
      </LoadingButton>
    </Dialog.Footer>
  </Dialog>
);
