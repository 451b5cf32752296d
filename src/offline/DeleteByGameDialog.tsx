import { useState } from 'react';
import { showAlert } from '@/core/prompts';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { DropDown } from '@/ui/components/inputs/DropDown';
import { Button, Text } from '@/ui/kit';
import type { BackgroundTask } from './BackgroundTaskService';

export interface DeleteByGameTexts {
  deleteByGame: string;
  chooseGameType: string;
  regularGame: string;
  playoffGame: string;
  chooseGameId: string;
  chooseAGameId: string;
  areYouSureDeleteAll: string;
  cancel: string;
  confirm: string;
  delete: string;
}

interface DeleteByGameDialogProps {
  tasks: Partial<BackgroundTask>[];
  texts: DeleteByGameTexts;
  visible: boolean;
  onClose: () => void;
  onDelete: (gameId: string, gameType: number) => void;
}

/** Gives up every waiting call of a game. */
export function DeleteByGameDialog({ tasks, texts, visible, onClose, onDelete }: DeleteByGameDialogProps) {
  const [gameType, setGameType] = useState(0);
  const [gameId, setGameId] = useState<string | null>(null);
  const games = tasks
    .filter(task => task.isGameRelated && Number(task.gameType) === gameType)
    .map(task => String(task.gameId));

  const close = () => {
    setGameId(null);
    onClose();
  };
  const ask = () => {
    if (gameId === null) {
      showAlert('', texts.chooseAGameId, [{ text: texts.cancel }]);
      return;
    }
    showAlert('', texts.areYouSureDeleteAll, [
      { text: texts.cancel, style: 'cancel' },
      {
        text: texts.confirm,
        onPress: () => {
          onDelete(gameId, gameType);
          close();
        },
      },
    ]);
  };
  return (
    <Dialog visible={visible} tapOutsideCloseCallBack={close}>
      <Dialog.Header>
        <Text>{texts.deleteByGame}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 8 }}>
        <Text muted>{texts.chooseGameType}</Text>
        <DropDown
          items={[texts.regularGame, texts.playoffGame].map((name, id) => ({ id, name }))}
          value={gameType}
          onChange={({ id }) => {
            setGameType(id);
            setGameId(null);
          }}
        />
        <Text muted>{texts.chooseGameId}</Text>
        <DropDown
          items={[...new Set(games)].map(id => ({ id, name: id }))}
          value={gameId}
          placeholder={texts.chooseGameId}
          onChange={({ id }) => setGameId(id)}
        />
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={close} style={{ flex: 1 }}>
          {texts.cancel}
        </Button>
        <Button full primary onPress={ask} style={{ flex: 1 }}>
          {texts.delete}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}
