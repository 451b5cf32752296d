import { useState } from 'react';
import { View } from 'react-native';
import { HeaderButton, PageHeader } from '@/ui/components/frame/PageHeader';
import { TabPages } from '@/ui/components/tabs/TabPages';
import { Segment, SegmentButton, Text } from '@/ui/kit';
import { LONG } from './samples';

const PARTS = ['Upcoming', 'Past', '全部'];

function Parts(props: { fixedWidth?: boolean; grayBgSegment?: boolean; whiteHeader?: boolean }) {
  const [active, setActive] = useState(0);
  return (
    <Segment {...props}>
      {PARTS.map((name, index) => (
        <SegmentButton
          key={name}
          first={index === 0}
          last={index === PARTS.length - 1}
          active={index === active}
          onPress={() => setActive(index)}
          style={props.fixedWidth && { width: 100 }}
        >
          <Text>{name}</Text>
        </SegmentButton>
      ))}
    </Segment>
  );
}

export const BarsSection = () => (
  <View style={{ gap: 10 }}>
    <PageHeader
      title="My teams"
      onBack={() => {}}
      right={
        <>
          <HeaderButton icon="search" label="Search" />
          <HeaderButton icon="ellipsis-horizontal" label="More" />
        </>
      }
    />
    <PageHeader title={LONG} onMenu={() => {}} />
    <PageHeader title={<Parts whiteHeader />} onBack={() => {}} />
    <Parts />
    <Parts fixedWidth grayBgSegment />
    <View style={{ height: 90 }}>
      <TabPages
        tabs={[
          { name: 'teams', text: 'Teams', render: () => <Text style={{ padding: 12 }}>Teams</Text> },
          { name: 'stats', text: '统计', render: () => <Text style={{ padding: 12 }}>统计</Text> },
        ]}
      />
    </View>
  </View>
);
