import { useState } from 'react';
import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { type BackgroundTask, BackgroundTaskService } from '@/offline/BackgroundTaskService';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { DropDown } from '@/ui/components/inputs/DropDown';
import { Button, Text } from '@/ui/kit';
import { gameTypeName } from './TaskCard';

const TEXTS = 'screens.components.backgroundTaskOverview';

interface DeleteByGameDialogProps {
  tasks: BackgroundTask[];
  onClose: () => void;
  onDeleted: () => void;
}

/** Gives up every waiting call of a game. */
export function DeleteByGameDialog({ tasks, onClose, onDeleted }: DeleteByGameDialogProps) {
  const [gameType, setGameType] = useState(0);
  const [gameId, setGameId] = useState<string | null>(null);
  const games = tasks.filter(task => Number(task.gameType) === gameType).map(task => String(task.gameId));

  const ask = () => {
    if (gameId === null) {
      showAlert('', t(`${TEXTS}.chooseAGameId`), [{ text: t(`${TEXTS}.cancel`) }]);
      return;
    }
    showAlert('', t(`${TEXTS}.areYouSureDeleteAll`), [
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
      {
        text: t(`${TEXTS}.confirm`),
        onPress: () => {
          BackgroundTaskService.removeAllTaskOfOneGame(gameId, gameType);
          onClose();
          onDeleted();
        },
      },
    ]);
  };
  return (
    <Dialog visible tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(`${TEXTS}.deleteByGame`)}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 8 }}>
        <Text muted>{t(`${TEXTS}.chooseGameType`)}</Text>
        <DropDown
          items={[0, 1].map(id => ({ id, name: gameTypeName(id) }))}
          value={gameType}
          onChange={({ id }) => {
            setGameType(id);
            setGameId(null);
          }}
        />
        <Text muted>{t(`${TEXTS}.chooseGameId`)}</Text>
        <DropDown
          items={[...new Set(games)].map(id => ({ id, name: id }))}
          value={gameId}
          placeholder={t(`${TEXTS}.chooseGameId`)}
          onChange={({ id }) => setGameId(id)}
        />
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={{ flex: 1 }}>
          {t(`${TEXTS}.cancel`)}
        </Button>
        <Button full primary onPress={ask} style={{ flex: 1 }}>
          {t(`${TEXTS}.delete`)}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}
