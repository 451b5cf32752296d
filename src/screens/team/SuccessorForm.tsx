import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Picker } from '@/ui/components/picker/Picker';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, CheckBox, Item, Pressable, Spinner, Text } from '@/ui/kit';
import { DELETE_TEAM, type Successor } from './service';

const TEXTS = 'screens.team.default';

interface SuccessorFormProps {
  /** Null while the list is loading. */
  successors?: Successor[] | null;
  isBusy?: boolean;
  onLeave: (newCaptainId: string, sentTextMessage: boolean) => void;
  onClose: () => void;
}

/** A captain who leaves must choose the next captain, or delete the team. Nothing is chosen at first. */
export function SuccessorForm({ successors, isBusy, onLeave, onClose }: SuccessorFormProps) {
  const [chosenId, setChosenId] = useState<string | null>(null);
  const [sentTextMessage, setSentTextMessage] = useState(false);
  const toggle = () => setSentTextMessage(!sentTextMessage);
  // The server may only list people. But a captain without any teammates can only leave by deleting the team.
  const offersDeletion = successors?.some(({ id }) => id === DELETE_TEAM);
  return (
    <>
      <Dialog.Body style={styles.body}>
        {successors ? (
          <>
            <Text style={{ lineHeight: 21 }}>{t(`${TEXTS}.pleaseSelectMember`)}</Text>
            <Item regular>
              <Picker selectedValue={chosenId} onValueChange={setChosenId} enabled={!isBusy}>
                {!offersDeletion && <Picker.Item label={t(`${TEXTS}.deleteTeam`)} value={DELETE_TEAM} />}
                {successors.map(({ id, name }) => (
                  <Picker.Item key={id} label={name} value={id} />
                ))}
              </Picker>
            </Item>
            <View style={styles.message}>
              <CheckBox checked={sentTextMessage} onPress={toggle} aria-label={t(`${TEXTS}.sendTextMessage`)} />
              <Pressable onPress={toggle} style={styles.label}>
                <Text>{t(`${TEXTS}.sendTextMessage`)}</Text>
              </Pressable>
            </View>
          </>
        ) : (
          <Spinner />
        )}
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={styles.button}>
          {t(isBusy ? 'components.frame.close' : `${TEXTS}.cancel`)}
        </Button>
        {successors && (
          <LoadingButton
            full
            danger
            isLoading={isBusy}
            disabled={chosenId === null}
            onPress={() => onLeave(chosenId!, sentTextMessage)}
            style={styles.button}
          >
            {t(`${TEXTS}.leaveTeam`)}
          </LoadingButton>
        )}
      </Dialog.Footer>
    </>
  );
}

const styles = StyleSheet.create({
  body: { padding: 20, gap: 12 },
  message: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { flex: 1, minHeight: 44, justifyContent: 'center' },
  button: { flex: 1 },
});
