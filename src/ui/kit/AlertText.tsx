import { type ComponentProps, useContext, useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';
import { VisibilityContext } from '@/core/screens/visibility';
import { Text } from './texts';

/** Lets the phone's screen reader speak a text, because phones ignore the role "alert". Browsers react to the role. */
export function announce(text?: string): void {
  if (text && Platform.OS !== 'web') AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

interface AlertTextProps extends Omit<ComponentProps<typeof Text>, 'children'> {
  children: string;
}

/** An error, a warning or a success. Screen readers speak it as soon as it is visible, and again when it changes. */
export function AlertText({ children: text, ...props }: AlertTextProps) {
  const isVisible = useContext(VisibilityContext);
  useEffect(() => {
    if (isVisible) announce(text);
  }, [isVisible, text]);
  return (
    <Text role="alert" {...props}>
      {text}
    </Text>
  );
}
