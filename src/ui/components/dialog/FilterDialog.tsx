import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { Picker } from '@/ui/components/picker/Picker';
import { Body, Button, Container, Footer, Modal } from '@/ui/kit';

interface FilterDialogProps {
  visible: boolean;
  title: string;
  cancelText: string;
  submitText: string;
  /** Closes the dialog. The chosen filters stay as they are. */
  onCancel: () => void;
  onSubmit: () => void;
  children: ReactNode;
}

/** A page with pickers that filter a list. The list is searched when the user submits them. */
export const FilterDialog = ({ visible, title, onCancel, onSubmit, children, ...texts }: FilterDialogProps) => (
  <Modal visible={visible} animationType="slide" onRequestClose={onCancel}>
    <Container>
      <PageHeader title={title} onBack={onCancel} />
      <ScrollView contentContainerStyle={{ padding: 12 }}>{children}</ScrollView>
      <Footer withPadding>
        <Body>
          <Button full light onPress={onCancel}>
            {texts.cancelText}
          </Button>
          <Button full primary onPress={onSubmit}>
            {texts.submitText}
          </Button>
        </Body>
      </Footer>
    </Container>
  </Modal>
);

interface ChoicePickerProps {
  choices?: { id: string | number; name: string }[] | null;
  /** The label of the first entry, which turns the filter off. */
  all?: string;
  value: string | number;
  onChange: (value: any) => void;
}

/** A picker for one filter. Its value is the ID of an option, or an empty string for all. */
export const ChoicePicker = ({ choices, all, value, onChange }: ChoicePickerProps) => (
  <MarkDirtyContext value={neverDirty}>
    <Picker selectedValue={value} onValueChange={onChange} iosHeader={all} style={picker}>
      {all !== undefined && <Picker.Item label={all} value="" />}
      {(choices ?? []).map(({ id, name }) => (
        <Picker.Item key={id} label={name} value={id} />
      ))}
    </Picker>
  </MarkDirtyContext>
);

const picker = { flex: 1, borderBottomWidth: 1, borderBottomColor: '#E1E1E1' };
