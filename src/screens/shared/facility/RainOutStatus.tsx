import { useState } from 'react';
import { FACILITY_STATUS } from '@/core/AppConstants';
import { type TextKey, t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { fontAwesome } from '@/ui/icons/fontAwesome';
import { Icon, ListItem, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { RainOutOwnerType } from './records';

const TEXTS = 'screens.facility.views.surfaceList';
const { success, warning, danger } = AppColors.brand;
const STATUSES: Record<number, { icon: string; color: string; text: TextKey; size: number }> = {
  [FACILITY_STATUS.OPEN]: { icon: 'circle', color: success, text: `${TEXTS}.open`, size: 35 },
  [FACILITY_STATUS.PENDING]: { icon: 'warning', color: warning, text: `${TEXTS}.pending`, size: 30 },
  [FACILITY_STATUS.CLOSED]: { icon: 'window-close', color: danger, text: `${TEXTS}.closed`, size: 35 },
};
/** How much smaller the icons are for surfaces, and in the list of choices. */
const SMALLER = 10;
/** All icons have the same width, so that the names beside them line up. */
const WIDTH = 36;

const StatusIcon = ({ status, isSmall }: { status: number; isSmall: boolean }) => {
  const { icon, color, text, size } = STATUSES[status]!;
  const less = isSmall ? SMALLER : 0;
  const style = { color, fontSize: size - less, width: WIDTH - less, textAlign: 'center' } as const;
  return <Icon family={fontAwesome} name={icon} label={t(text)} style={style} />;
};

interface RainOutStatusProps {
  status: number;
  ownerType: (typeof RainOutOwnerType)[keyof typeof RainOutOwnerType];
  /** Left out if the user may not change the status. */
  onChange?: (status: number) => void;
  /** The new status is being saved. */
  isBusy?: boolean;
}

/** Shows whether a facility or surface is open. A new status is shown when the server has saved it. */
export function RainOutStatus({ status, ownerType, onChange, isBusy }: RainOutStatusProps) {
  const [isOpen, setOpen] = useState(false);
  if (!STATUSES[status]) return null;
  const icon = <StatusIcon status={status} isSmall={ownerType === RainOutOwnerType.SURFACE} />;
  if (!onChange) return icon;

  const close = () => setOpen(false);
  const choose = (chosen: number) => {
    close();
    if (chosen !== status) onChange(chosen);
  };
  return (
    <>
      <Pressable
        role="combobox"
        aria-label={t(STATUSES[status].text)}
        aria-expanded={isOpen}
        aria-busy={isBusy}
        disabled={isBusy}
        hitSlop={8}
        onPress={() => setOpen(true)}
        style={isBusy && { opacity: 0.4 }}
      >
        {icon}
      </Pressable>
      <Dialog visible={isOpen} closeWhenTapOutside tapOutsideCloseCallBack={close}>
        {Object.keys(STATUSES)
          .map(Number)
          .map(option => (
            <ListItem
              key={option}
              role="option"
              aria-selected={option === status}
              onPress={() => choose(option)}
              style={row}
            >
              <StatusIcon status={option} isSmall />
              <Text>{t(STATUSES[option]!.text)}</Text>
            </ListItem>
          ))}
      </Dialog>
    </>
  );
}

const row = { gap: 12 };
