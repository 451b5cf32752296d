import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Input } from '@/ui/kit';

const TEXTS = 'screens.facility.views.surfaceList';

interface NewSurfaceFormProps {
  isSaving: boolean;
  onSave: (name: string) => void;
  onCancel: () => void;
}

/** Names a new surface in the list itself. */
export function NewSurfaceForm({ isSaving, onSave, onCancel }: NewSurfaceFormProps) {
  const [name, setName] = useState('');
  const save = () => {
    if (!isSaving) onSave(name);
  };
  return (
    <View style={styles.form}>
      <Input
        autoFocus
        placeholder={t(`${TEXTS}.surfaceName`)}
        value={name}
        onChangeText={setName}
        onSubmitEditing={save}
        style={styles.input}
      />
      <LoadingButton small primary isLoading={isSaving} onPress={save} style={styles.button}>
        {t(`${TEXTS}.save`)}
      </LoadingButton>
      <Button small light onPress={onCancel} style={styles.button}>
        {t(`${TEXTS}.cancel`)}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 10, backgroundColor: '#fff' },
  input: { minWidth: 0 },
  button: { alignSelf: 'center' },
});
