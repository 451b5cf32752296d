import { View, type ViewProps } from 'react-native';
import { themed } from './themed';

export { View };
export const Container = themed('container', View);
export const Left = themed('left', View);
export const Body = themed('body', View);
export const Right = themed('right', View);
export const Footer = themed('footer', View);
export const Card = themed('card', View);
export const CardItem = themed('cardItem', View);
export const List = themed('list', View, { role: 'list' } as ViewProps);
export const Separator = themed('separator', View);
export const Badge = themed('badge', View);
export const Form = themed('form', View);
