import { Input, type InputProps } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';

/** A framed field of the dialogs; the frame turns red around what has to be corrected. */
export const FormInput = ({ isWrong, style, ...props }: InputProps & { isWrong?: boolean }) => (
  <Input
    autoCorrect={false}
    autoCapitalize="none"
    returnKeyType="go"
    aria-invalid={isWrong}
    {...props}
    style={[
      AppStyles.borderInput,
      { borderColor: isWrong ? AppColors.brand.danger : '#BFBFBF', minHeight: 44, minWidth: 0 },
      style,
    ]}
  />
);
