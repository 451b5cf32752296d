import { StyleSheet } from 'react-native';
import { Button, Header, Input, Item } from '@/ui/kit';
import { StyleHelper } from '@/ui/styles';

export interface SearchHeaderProps {
  text: string;
  onText: (text: string) => void;
  onSubmit: () => void;
  onCancel: () => void;
  placeholder: string;
  cancelText: string;
  autoFocus?: boolean;
}

/** The bar at the top of a search: its field, and the way out. */
export const SearchHeader = ({ text, onText, onSubmit, onCancel, cancelText, ...field }: SearchHeaderProps) => (
  <Header toolbarDefaultBg withSearchBar {...StyleHelper.userHeaderStyle}>
    <Item regular style={styles.field}>
      <Input
        {...field}
        value={text}
        onChangeText={onText}
        onSubmitEditing={onSubmit}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
      />
    </Item>
    <Button transparent light onPress={onCancel} style={{ alignSelf: 'center' }}>
      {cancelText}
    </Button>
  </Header>
);

const styles = StyleSheet.create({
  field: { flex: 1, height: 38, alignSelf: 'center', backgroundColor: '#fff' },
});
