import { Input, type InputProps } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';

/** A text field with a border, for the dialogs. The border is red if the text is wrong. */
export const FormInput = ({ isInvalid, style, ...props }: InputProps & { isInvalid?: boolean }) => (
  <Input
    autoCorrect={false}
    autoCapitalize="none"
    returnKeyType="go"
    aria-invalid={isInvalid}
    {...props}
    style={[
      AppStyles.borderInput,
      { borderColor: isInvalid ? AppColors.brand.danger : '#BFBFBF', minHeight: 44, minWidth: 0 },
      style,
    ]}
  />
);
