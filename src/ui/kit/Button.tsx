import { Pressed, type PressedProps } from './Pressed';
import { Text } from './texts';
import type { Variants } from './theme';
import { Around, useLook } from './useLook';

export interface ButtonProps extends Omit<PressedProps, 'disabled'>, Variants<'button'> {}

/** A text child needs no `Text` around it. A disabled button ignores presses. */
export function Button({ children, style, hitSlop, ...props }: ButtonProps) {
  const look = useLook('button', props);
  return (
    <Around.Provider value={look.surroundings}>
      <Pressed
        {...props}
        disabled={props.disabled}
        hitSlop={hitSlop ?? (props.small ? 7 : undefined)}
        style={[look.style, style]}
      >
        {typeof children === 'string' ? <Text numberOfLines={1}>{children}</Text> : children}
      </Pressed>
    </Around.Provider>
  );
}
