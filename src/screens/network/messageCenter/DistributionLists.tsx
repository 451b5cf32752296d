import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import type { DistributionList } from './actions';
import { isList } from './message';

const TEXTS = 'screens.network.messageCenter';

interface DistributionListsProps {
  lists: DistributionList[];
  selectedId?: string;
  onSelect: (id: string) => void;
  onLoad: (list: DistributionList) => void;
  onSave: () => void;
  onDelete: (list: DistributionList) => void;
  isLoading?: boolean;
  isDeleting?: boolean;
}

/** Saves the recipients as a list with a name. Saved lists can be loaded again, or deleted. */
export function DistributionLists({
  lists,
  selectedId,
  onSelect,
  onLoad,
  onSave,
  onDelete,
  ...busy
}: DistributionListsProps) {
  const selected = lists.find(({ id }) => id === selectedId) ?? lists[0];
  const list = isList(selected) ? selected : undefined;
  return (
    <>
      <View style={styles.row}>
        <Text muted>{t(`${TEXTS}.DistributionLists`)}</Text>
        <Picker selectedValue={selected?.id} onValueChange={onSelect}>
          {lists.map(({ id, name }) => (
            <Picker.Item key={id} label={name} value={id} />
          ))}
        </Picker>
      </View>
      <View style={styles.row}>
        <LoadingButton
          small
          warning
          disabled={!list}
          isLoading={busy.isLoading}
          onPress={() => list && onLoad(list)}
          style={styles.button}
        >
          {t(`${TEXTS}.LoadList`)}
        </LoadingButton>
        <Button small primary onPress={onSave} style={styles.button}>
          {t(`${TEXTS}.SaveList`)}
        </Button>
        <LoadingButton
          small
          danger
          bordered
          disabled={!list}
          isLoading={busy.isDeleting}
          onPress={() => list && onDelete(list)}
          style={styles.button}
        >
          {t(`${TEXTS}.DeleteList`)}
        </LoadingButton>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: { flex: 1, minHeight: 36, paddingHorizontal: 4 },
});
