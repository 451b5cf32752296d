import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Button, Text } from '@/ui/kit';

const TEXTS = 'screens.team.joinTeam';

interface NomadDialogProps {
  isOpen: boolean;
  /** HTML. */
  policy?: string;
  onAccept: () => void;
  onClose: () => void;
}

/** The policy for nomads, who play for a team without belonging to it. The member has to accept it before joining. */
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
