import type { ReactNode } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Card, Content, Footer, Text } from '@/ui/kit';

interface NoticePageProps {
  title: string;
  text: string;
  banner?: ReactNode;
  /** Shown below the page. */
  buttons: ReactNode;
  onBack: () => void;
}

/** Shown instead of the form if there is nothing to fill in. */
export const NoticePage = ({ title, text, banner, buttons, onBack }: NoticePageProps) => (
  <ScreenFrame
    title={title}
    onBack={onBack}
    footer={
      <>
        <AdsUnit />
        <Footer withPadding style={{ gap: 8 }}>
          {buttons}
        </Footer>
      </>
    }
  >
    <Content grayBg contentContainerStyle={{ padding: 12, gap: 12 }}>
      {banner}
      <Card style={{ padding: 16 }}>
        <Text muted style={{ lineHeight: 20 }}>
          {text}
        </Text>
      </Card>
    </Content>
  </ScreenFrame>
);
