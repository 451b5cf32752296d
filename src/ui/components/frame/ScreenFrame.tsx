import type { ReactNode } from 'react';
import { Container } from '@/ui/kit';
import { Loaded, type LoadedProps } from './Loaded';
import { PageHeader, type PageHeaderProps } from './PageHeader';

export interface ScreenFrameProps
  extends Pick<PageHeaderProps, 'title' | 'onMenu' | 'left' | 'right' | 'backdrop' | 'style'> {
  /** Required, because an iPhone has no back key. Pass `undefined` only if the user must not leave the page. */
  onBack: PageHeaderProps['onBack'];
  /** The state of the page's load. The frame shows whether it is running or has failed. */
  loading?: LoadedProps['progress'];
  onRetry?: () => void;
  /** Stays at the bottom while the page scrolls, for example an ad slot. */
  footer?: ReactNode;
  children?: ReactNode;
}

/** The frame of a page: the header, the state of its load, and the footer. */
export const ScreenFrame = ({ loading, onRetry, footer, children, ...header }: ScreenFrameProps) => (
  <Container grayBg>
    <PageHeader {...header} />
    <Loaded progress={loading} onRetry={onRetry} onBack={header.onBack}>
      {children}
    </Loaded>
    {footer}
  </Container>
);
