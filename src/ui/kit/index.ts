export { BetweenBars } from './BetweenBars';
export { Button, type ButtonProps, labelOf } from './Button';
export { CheckBox, Radio, Switch } from './choices';
export { Header, type HeaderProps } from './Header';
export { Icon, type IconProps } from './Icon';
export { Image } from './Image';
export { Input, type InputProps } from './Input';
export { isMeant, noteTap } from './isMeant';
export { ListItem, type ListItemProps } from './ListItem';
export {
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
export { Content, Item, showFirstMarked } from './marked';
export { PageColumn } from './PageColumn';
export { Pressed, type PressedProps } from './Pressed';
export { Segment, SegmentButton } from './Segment';
export { Spinner } from './Spinner';
export { Thumbnail } from './Thumbnail';
export { Toast } from './Toast';
export { H1, H2, H3, Label, Text, Title } from './texts';
export { CardField, restOfCard, useTypedCards, withoutCards } from './typedCards';
export { Apart } from './useLook';
export { ThemeVariables } from './variables';
