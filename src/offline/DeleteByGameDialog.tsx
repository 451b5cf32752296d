import { useState } from 'react';
import { showAlert } from '@/core/prompts';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Picker } from '@/ui/components/picker/Picker';
import { Button, Text } from '@/ui/kit';
import type { BackgroundTask } from './storedRecords';

interface DeleteByGameTexts {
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

/** Lets the user choose a game, and deletes all of its pending calls. */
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
  const confirmDeletion = () => {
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
        <Picker
          selectedValue={gameType}
          onValueChange={type => {
            setGameType(type);
            setGameId(null);
          }}
          iosHeader={texts.chooseGameType}
          style={field}
        >
          {[texts.regularGame, texts.playoffGame].map((name, type) => (
            <Picker.Item key={name} label={name} value={type} />
          ))}
        </Picker>
        <Text muted>{texts.chooseGameId}</Text>
        <Picker
          selectedValue={gameId}
          onValueChange={setGameId}
          iosHeader={texts.chooseGameId}
          enabled={games.length > 0}
          style={field}
        >
          {[...new Set(games)].map(id => (
            <Picker.Item key={id} label={id} value={id} />
          ))}
        </Picker>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={close} style={{ flex: 1 }}>
          {texts.cancel}
        </Button>
        <Button full primary onPress={confirmDeletion} style={{ flex: 1 }}>
          {texts.delete}
        </Button>
      </Dialog.Footer>
    </Dialog>
  );
}

const field = { flexGrow: 0, paddingHorizontal: 10, borderWidth: 1, borderColor: '#E1E1E1', borderRadius: 6 };
