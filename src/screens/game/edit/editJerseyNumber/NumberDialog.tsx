import { useState } from 'react';
import { isNumeric } from '@/core/utils';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Button, Input, Item, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const TEXTS = 'screens.game.editJerseyNumber';

interface NumberDialogProps {
  name: string;
  onSave: (number: string) => void;
  onClose: () => void;
}

/** For jersey numbers that the list doesn't offer. */
export function NumberDialog({ name, onSave, onClose }: NumberDialogProps) {
  const [text, setText] = useState('');
  const [isWrong, setWrong] = useState(false);
  const change = (typed: string) => {
    setText(typed);
    setWrong(!isNumeric(typed));
  };
  const save = () => (isNumeric(text) ? onSave(text) : setWrong(true));
  return (
    <Dialog visible closeWhenTapOutside tapOutsideCloseCallBack={onClose}>
      <Dialog.Header showCloseButton={false}>
        <Text numberOfLines={1}>{t(`${TEXTS}.TypeInJerseyNumFor`, { name })}</Text>
      </Dialog.Header>
      <Dialog.Body>
        {isWrong && <Text style={{ color: AppColors.brand.danger }}>{t(`${TEXTS}.PleaseInputValidNumber`)}</Text>}
        <Item error={isWrong}>
          <Text muted>#</Text>
          <Input
            autoFocus
            value={text}
            onChangeText={change}
            onSubmitEditing={save}
            placeholder={t(`${TEXTS}.TypeInJerseyNum`)}
            keyboardType="numeric"
          />
        </Item>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={{ flex: 1 }}>
          {t(`${TEXTS}.Cancel`)}
        </Button>
        <Button full primary onPress={save} style={{ flex: 1 }}>
          {t(`${TEXTS}.Save`)}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}
