import { LoadingButton, type LoadingButtonProps } from '../progress/LoadingButton';

interface SwipeButtonProps extends LoadingButtonProps {
  /** Covers the button again, which `SwipeRow` hands out. */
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
