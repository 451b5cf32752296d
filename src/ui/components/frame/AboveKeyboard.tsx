import { KeyboardAvoidingView, Platform, type ViewProps } from 'react-native';
import { IPhoneXHelper } from '@/ui/styles';

interface AboveKeyboardProps extends ViewProps {
  /** Set this if the view ends with room for the home indicator. The keyboard covers that room. */
  endsWithRoom?: boolean;
}

/** A view that ends where an iPhone's keyboard begins. On Android every page and dialog does so anyway. */
export const AboveKeyboard = ({ endsWithRoom, ...view }: AboveKeyboardProps) => (
  <KeyboardAvoidingView
    behavior={Platform.OS === 'ios' ? 'padding' : undefined}
    keyboardVerticalOffset={endsWithRoom ? -IPhoneXHelper.fitForFooter.paddingBottom : 0}
    style={{ flex: 1 }}
    {...view}
  />
);
