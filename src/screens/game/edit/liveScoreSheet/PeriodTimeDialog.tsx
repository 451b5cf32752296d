import { useState } from 'react';
import { View } from 'react-native';
import { ToastHelper } from '@/core/ToastHelper';
import { isNumeric } from '@/core/utils';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Input, Item, Text } from '@/ui/kit';

const TEXTS = 'screens.game.liveScoreSheet';

interface PeriodTimeDialogProps {
  /** In seconds. */
  length: number;
  isBusy?: boolean;
  onChange: (length: number) => void;
  onClose: () => void;
}

const isBetween = (text: string, highest: number) => isNumeric(text) && Number(text) >= 0 && Number(text) <= highest;

/** Changes the length of the current period, for this game only. */
export function PeriodTimeDialog({ length, isBusy, onChange, onClose }: PeriodTimeDialogProps) {
  const [minutes, setMinutes] = useState(String(Math.floor(length / 60)));
  const [seconds, setSeconds] = useState(String(length % 60));
  const [isWrong, setWrong] = useState(false);

  const save = () => {
    const total = Math.trunc(Number(minutes)) * 60 + Math.trunc(Number(seconds));
    if (isBetween(minutes, Number.POSITIVE_INFINITY) && isBetween(seconds, 60) && total > 0) {
      onChange(total);
      return;
    }
    setWrong(true);
    ToastHelper.danger(t(`${TEXTS}.InputPeriodTime`));
  };
  const field = (label: string, value: string, change: (text: string) => void) => (
    <Item error={isWrong} style={{ flex: 1 }}>
      <Input
        value={value}
        onChangeText={change}
        placeholder={t(`${TEXTS}.periodTimePlaceHolder`)}
        keyboardType="numeric"
        aria-label={label}
        style={{ minWidth: 0 }}
      />
      <Text muted>{label}</Text>
    </Item>
  );
  return (
    <Dialog visible tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(`${TEXTS}.editPeriodTime`)}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 10 }}>
        <Text muted style={{ lineHeight: 19 }}>
          {t(`${TEXTS}.editPeriodTimeTip`)}
        </Text>
        <Text>{t(`${TEXTS}.periodTime`)}</Text>
        <View style={{ flexDirection: 'row', gap: 12 }}>
          {field(t(`${TEXTS}.minutes`), minutes, setMinutes)}
          {field(t(`${TEXTS}.seconds`), seconds, setSeconds)}
        </View>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={{ flex: 1 }}>
          {t(`${TEXTS}.back`)}
        </Button>
        <LoadingButton full primary isLoading={isBusy} onPress={save} style={{ flex: 1 }}>
          {t(`${TEXTS}.change`)}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}
