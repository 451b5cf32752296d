import type { ReactNode } from 'react';
import { Container } from '@/ui/kit';
import { Loaded, type LoadedProps } from './Loaded';
import { PageHeader, type PageHeaderProps } from './PageHeader';

export interface ScreenFrameProps
  extends Pick<PageHeaderProps, 'title' | 'onMenu' | 'left' | 'right' | 'backdrop' | 'style'> {
  /** An iPhone has no other way back: a page that is not to be left says so. */
  onBack: PageHeaderProps['onBack'];
  /** The record of the page's load: the frame shows it as busy or failed. */
  loading?: LoadedProps['progress'];
  onRetry?: () => void;
  /** Stays at the bottom while the page scrolls; an ad slot stands there too. */
  footer?: ReactNode;
  children?: ReactNode;
}

/** What every page shares: the header, the state of its load, and the footer. */
export const ScreenFrame = ({ loading, onRetry, footer, children, ...header }: ScreenFrameProps) => (
  <Container grayBg>
    <PageHeader {...header} />
    <Loaded progress={loading} onRetry={onRetry} onBack={header.onBack}>
      {children}
    </Loaded>
    {footer}
  </Container>
);
