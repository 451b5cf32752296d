import { fontAwesome } from '@/ui/icons/fontAwesome';
import { materialIcons } from '@/ui/icons/materialIcons';
import { Icon, type IconProps } from '@/ui/kit';
import { AppFonts } from '@/ui/styles';

/** The server's names for the pictures of its widgets, spelt as it spells them. */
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

/** The glyph of a widget without a picture of its own. */
export const WidgetIcon = ({ name }: { name: string }) => (
  <Icon
    family={materialIcons}
    {...(GLYPHS[name] ?? { name: name ? 'widgets' : 'image-not-supported' })}
    white
    style={{ fontSize: AppFonts.whiteLabelIcon }}
  />
);
