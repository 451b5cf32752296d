/*
 * Draws a boxed search input whose text is held by the parent. The input sits under its own
 * `MarkDirtyContext` with `neverDirty`, which replaces the value that a surrounding form provides.
 */
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { Input, Item } from '@/ui/kit';

export interface SearchFieldProps {
  text: string;
  onText: (text: string) => void;
  onSubmit: () => void;
  placeholder: string;
  autoFocus?: boolean;
}

/**
 * `field` holds just the placeholder and `autoFocus`, and the props after it win.
 */
export const SearchField = ({ text, onText, onSubmit, ...field }: SearchFieldProps) => (
  <Item regular style={{ flex: 1, height: 38, minHeight: 38, alignSelf: 'center', backgroundColor: '#fff' }}>
    <MarkDirtyContext value={neverDirty}>
      <Input
        {...field}
        value={text}
        onChangeText={onText}
        onSubmitEditing={onSubmit}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        // No line under the focused field, because its box is enough.
        style={{ minHeight: 34, boxShadow: 'none' }}
      />
    </MarkDirtyContext>
  </Item>
);
