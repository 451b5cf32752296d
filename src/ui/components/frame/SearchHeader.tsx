import { Button, Header } from '@/ui/kit';
import { StyleHelper } from '@/ui/styles';
import { SearchField, type SearchFieldProps } from '../inputs/SearchField';

export interface SearchHeaderProps extends SearchFieldProps {
  onCancel: () => void;
  cancelText: string;
}

/** The header of a search page: the search field and a cancel button. */
export const SearchHeader = ({ onCancel, cancelText, ...field }: SearchHeaderProps) => (
  <Header toolbarDefaultBg withSearchBar {...StyleHelper.userHeaderStyle}>
    <SearchField {...field} />
    <Button transparent light onPress={onCancel} style={{ alignSelf: 'center' }}>
      {cancelText}
    </Button>
  </Header>
);
