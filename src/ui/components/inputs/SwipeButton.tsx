import { LoadingButton, type LoadingButtonProps } from '../progress/LoadingButton';

interface SwipeButtonProps extends LoadingButtonProps {
  /** Hides the button under the row again. `SwipeRow` passes this function to its `actions`. */
  close: () => void;
  onPress: () => void;
}

/** A button under a `SwipeRow`, as high as the row. */
export const SwipeButton = ({ close, onPress, ...props }: SwipeButtonProps) => (
  <LoadingButton
    hiddenBtn
    {...props}
    onPress={() => {
      close();
      onPress();
    }}
    style={{ width: 100, paddingHorizontal: 6 }}
  />
);
