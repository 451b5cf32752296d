import type { ReactNode } from 'react';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Avatar } from '@/ui/components/media/Avatar';
import { AlertText, Icon } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { type SwipePlayer, TEXTS } from './records';

interface SuccessDialogProps {
  /** Null if the server doesn't say who was checked in. */
  player: SwipePlayer | null;
  onClose: () => void;
  /** Shown above the member. */
  children?: ReactNode;
}

/** Shows who has been checked in. */
export const SuccessDialog = ({ player, onClose, children }: SuccessDialogProps) => (
  <Dialog visible tapOutsideCloseCallBack={onClose}>
    {children}
    {player && (
      <Dialog.Body style={{ alignItems: 'center', gap: 14, paddingVertical: 24 }}>
        <Icon name="checkmark-circle-outline" style={{ fontSize: 50, color: AppColors.brand.success }} />
        <AlertText center success style={{ fontSize: 16 }}>
          {t(`${TEXTS}.CheckInSuccess`, { name: player.name })}
        </AlertText>
        <Avatar
          photo={player.playerIcon?.isUseAvatar ? undefined : player.playerIcon?.memberLogo}
          initials={player.playerIcon?.avatarName}
          size={192}
        />
      </Dialog.Body>
    )}
  </Dialog>
);
