import { fontAwesome } from '@/ui/icons/fontAwesome';
import { materialIcons } from '@/ui/icons/materialIcons';
import { Icon, type IconProps } from '@/ui/kit';
import { AppFonts } from '@/ui/styles';

/** The icons by the server's names for them. The spelling mistakes are the server's. */
const GLYPHS: Record<string, Pick<IconProps, 'name' | 'family'>> = {
  mountain: { name: 'terrain' },
  virtualTours: { name: 'vrpano' },
  club: { name: 'groups' },
  outdoor: { name: 'hiking' },
  aquatics: { name: 'pool' },
  faq: { name: 'quiz' },
  contact: { name: 'contact-phone' },
  handbook: { name: 'menu-book' },
  message: { name: 'forum' },
  twitter: { name: 'twitter', family: fontAwesome },
  customContont: { name: 'article' },
  fitness: { name: 'fitness-center' },
  pay: { name: 'payments' },
};

/** The icon of a widget for which no picture was uploaded. */
export const WidgetIcon = ({ name }: { name: string }) => (
  <Icon
    family={materialIcons}
    {...(GLYPHS[name] ?? { name: name ? 'widgets' : 'image-not-supported' })}
    white
    style={{ fontSize: AppFonts.whiteLabelIcon }}
  />
);
