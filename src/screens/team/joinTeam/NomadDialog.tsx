import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Button, Text } from '@/ui/kit';

const TEXTS = 'screens.team.joinTeam';

interface NomadDialogProps {
  isOpen: boolean;
  /** Markup. */
  policy?: string;
  onAccept: () => void;
  onClose: () => void;
}

/** What it means to play for a team without belonging to it, before the member agrees. */
export const NomadDialog = ({ isOpen, policy = '', onAccept, onClose }: NomadDialogProps) => (
  <Dialog visible={isOpen} tapOutsideCloseCallBack={onClose}>
    <Dialog.Header showCloseButton={false}>
      <Text>{t(`${TEXTS}.nomadPolicy`)}</Text>
    </Dialog.Header>
    <Dialog.Body>
      <AutoHeightWebView source={{ html: policy }} maxHeight={350} />
    </Dialog.Body>
    <Dialog.Footer>
      <Button full light onPress={onClose} style={{ flex: 1 }}>
        {t(`${TEXTS}.cancel`)}
      </Button>
      <Button full warning onPress={onAccept} style={{ flex: 1 }}>
        {t(`${TEXTS}.joinTeamAsNomad`)}
      </Button>
    </Dialog.Footer>
  </Dialog>
);
