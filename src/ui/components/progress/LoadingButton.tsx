import { StyleSheet, View } from 'react-native';
import { Button, type ButtonProps, labelOf } from '@/ui/kit';
import { CircleProgress } from './CircleProgress';
import { Spin } from './Spin';

export interface LoadingButtonProps extends ButtonProps {
  /** The operation is running. The button shows this and ignores taps. */
  isLoading?: boolean;
  spinnerSize?: number;
}

/** Turns off these colors, so that the button looks disabled. */
const UNCOLORED = { primary: false, transparent: false, success: false, danger: false, info: false };

export function LoadingButton({ isLoading = false, spinnerSize = 10, children, style, ...props }: LoadingButtonProps) {
  const disabled = isLoading || Boolean(props.disabled);
  const looks = disabled ? { ...props, ...UNCOLORED } : props;
  const { backgroundColor: _hidden, ...disabledStyle } = StyleSheet.flatten(style) ?? {};
  return (
    <Button {...looks} disabled={disabled} aria-busy={isLoading} style={disabled ? disabledStyle : style}>
      {isLoading && (
        <View style={{ marginRight: 5 }}>
          <Spin delay={0}>
            <CircleProgress
              radius={spinnerSize}
              borderWidth={3}
              percentage={0.4}
              rotate={0}
              backColor="rgba(0,0,0,.2)"
            />
          </Spin>
        </View>
      )}
      {labelOf(children)}
    </Button>
  );
}
