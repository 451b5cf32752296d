import { StyleSheet, View } from 'react-native';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { t } from '@/i18n';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Input } from '@/ui/kit';

const TEXTS = 'screens.facility.views.surfaceList';

interface NewSurfaceFormProps {
  name: string;
  onChangeName: (name: string) => void;
  isSaving: boolean;
  onSave: () => void;
  onCancel: () => void;
}

/** The form for a new surface, as a row of the list. */
export const NewSurfaceForm = ({ name, onChangeName, isSaving, onSave, onCancel }: NewSurfaceFormProps) => (
  <MarkDirtyContext value={neverDirty}>
    <View style={styles.form}>
      <Input
        autoFocus
        placeholder={t(`${TEXTS}.surfaceName`)}
        value={name}
        onChangeText={onChangeName}
        onSubmitEditing={() => isSaving || onSave()}
        style={styles.input}
      />
      <Button small light onPress={onCancel} style={styles.button}>
        {t(`${TEXTS}.cancel`)}
      </Button>
      <LoadingButton small primary isLoading={isSaving} onPress={onSave} style={styles.button}>
        {t(`${TEXTS}.save`)}
      </LoadingButton>
    </View>
  </MarkDirtyContext>
);

const styles = StyleSheet.create({
  form: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 10, backgroundColor: '#fff' },
  input: { minWidth: 0 },
  button: { alignSelf: 'center' },
});
