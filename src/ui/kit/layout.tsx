import { View, type ViewProps } from 'react-native';
import { dressed } from './dressed';

export { View };
export const Container = dressed('container', View);
export const Left = dressed('left', View);
export const Body = dressed('body', View);
export const Right = dressed('right', View);
export const Footer = dressed('footer', View);
export const Card = dressed('card', View);
export const CardItem = dressed('cardItem', View);
export const List = dressed('list', View, { role: 'list' } as ViewProps);
export const Separator = dressed('separator', View);
export const Badge = dressed('badge', View);
export const Form = dressed('form', View);
