import type { ReactNode } from 'react';
import { Pressed, type PressedProps } from './Pressed';
import { Text } from './texts';
import type { Variants } from './theme';
import { Around, useLook } from './useLook';

export interface ButtonProps extends Omit<PressedProps, 'disabled'>, Variants<'button'> {}

/** A text gets its look from the button; a long one takes a second line. */
export const labelOf = (children: ReactNode) =>
  typeof children === 'string' ? (
    <Text center numberOfLines={2}>
      {children}
    </Text>
  ) : (
    children
  );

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
        {labelOf(children)}
      </Pressed>
    </Around.Provider>
  );
}
