export { AlertText } from './AlertText';
export { AndroidSafeArea } from './AndroidSafeArea';
export { Button, type ButtonProps, labelOf } from './Button';
export { CheckBox, Radio, Switch } from './choices';
export { Content, Item, scrollToFirstError } from './formLayout';
export { Header, type HeaderProps } from './Header';
export { Icon, type IconProps } from './Icon';
export { Image } from './Image';
export { Input, type InputProps } from './Input';
export { HiddenCardInput, redirectCardSwipes, remainingSwipeTime, useKeyboardCardReader } from './keyboardCardReader';
export { ListItem, type ListItemProps } from './ListItem';
export {
  AboveTabBarContext,
  Badge,
  Body,
  Card,
  CardItem,
  Container,
  Footer,
  Form,
  Left,
  List,
  Right,
  Separator,
  View,
} from './layout';
export { Modal } from './Modal';
export { PageColumn } from './PageColumn';
export { Pressable, type PressableProps } from './Pressable';
export { pressIfIntended, recordTap } from './pressIfIntended';
export { Segment, SegmentButton } from './Segment';
export { Spinner } from './Spinner';
export { Thumbnail } from './Thumbnail';
export { Toast } from './Toast';
export { H1, H2, H3, Label, Text, Title } from './texts';
export { WithoutInheritedRules } from './useThemeStyle';
export { ThemeVariables } from './variables';
