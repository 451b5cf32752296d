import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { ThemeVariables } from './variables';

export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator color={ThemeVariables.brandPrimary} {...props} />
);
