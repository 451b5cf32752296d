import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useHeaderBack } from '@/core/navigation/headerBack';
import { t } from '@/i18n';
import { Body, Button, Header, type HeaderProps, Icon, type IconProps, Left, Right } from '@/ui/kit';
import { AppStyles, StyleHelper } from '@/ui/styles';
import { PageTitle } from './PageTitle';

export interface PageHeaderProps extends Omit<HeaderProps, 'children'> {
  title?: ReactNode;
  onBack?: () => void;
  onMenu?: () => void;
  left?: ReactNode;
  right?: ReactNode;
  /** A picture behind the whole header. */
  backdrop?: ReactNode;
}

export interface HeaderButtonProps {
  icon: string;
  iconFamily?: IconProps['family'];
  color?: string;
  label: string;
  /** Shows a dot, because there is something new. */
  hasDot?: boolean;
  onPress?: () => void;
}

const ARROW = 'arrow-back';

/** A button in a page's header. Screen readers say its label. */
export function HeaderButton({ icon, iconFamily, color = '#fff', label, hasDot, onPress }: HeaderButtonProps) {
  const isWayBack = useHeaderBack(icon === ARROW ? onPress : undefined);
  return (
    <Button
      transparent
      light
      kind={isWayBack ? 'back' : undefined}
      onPress={onPress}
      aria-label={label}
      style={{ paddingHorizontal: 10, alignSelf: 'auto' }}
    >
      <Icon name={icon} family={iconFamily} style={{ fontSize: 24, color }} />
      {hasDot && <View testID="dot" style={[AppStyles.newMessageDotStyle, { top: 8, right: 8 }]} />}
    </Button>
  );
}

/** The header of a page, in the school's color: back or menu button, title, and the page's own buttons. */
export const PageHeader = ({ title, onBack, onMenu, left, right, backdrop, ...props }: PageHeaderProps) => (
  <Header {...StyleHelper.userHeaderStyle} {...props}>
    {backdrop}
    <Left>
      {left}
      {onMenu && <HeaderButton icon="menu" label={t('components.frame.menu')} onPress={onMenu} />}
      {onBack && <HeaderButton icon={ARROW} label={t('components.frame.back')} onPress={onBack} />}
    </Left>
    <Body style={{ flex: 3 }}>{typeof title === 'string' ? <PageTitle text={title} /> : title}</Body>
    <Right style={{ flexDirection: 'row', justifyContent: 'flex-end' }}>{right}</Right>
  </Header>
);
