import { Fragment } from 'react';
import { Container, Content, Text } from '@/ui/kit';
import { BarsSection } from './BarsSection';
import { ButtonsSection } from './ButtonsSection';
import { DaysSection } from './DaysSection';
import { FieldsSection } from './FieldsSection';
import { PicturesSection } from './PicturesSection';
import { RowsSection } from './RowsSection';
import { StatesSection } from './StatesSection';
import { TextsSection } from './TextsSection';
import { WindowsSection } from './WindowsSection';

const SECTIONS = {
  Bars: BarsSection,
  Texts: TextsSection,
  Buttons: ButtonsSection,
  'Cards and rows': RowsSection,
  Fields: FieldsSection,
  States: StatesSection,
  Days: DaysSection,
  Pictures: PicturesSection,
  Windows: WindowsSection,
};

/** Shows every component of the kit on one page, for developers who change them. */
export const GalleryScreen = () => (
  <Container grayBg>
    <Content contentContainerStyle={{ paddingBottom: 40 }}>
      {Object.entries(SECTIONS).map(([title, Section]) => (
        <Fragment key={title}>
          <Text strong lg style={{ padding: 10, paddingTop: 24 }}>
            {title}
          </Text>
          <Section />
        </Fragment>
      ))}
    </Content>
  </Container>
);
