import { View } from 'react-native';
import { EmptyPicture } from '@/images/EmptyPicture';
import { MemberPicture } from '@/images/MemberPicture';
import { SportBackground, SportImage } from '@/images/SportImage';
import { BarChart } from '@/ui/components/charts/BarChart';
import { DonutChart } from '@/ui/components/charts/DonutChart';
import { Card, Text } from '@/ui/kit';
import { LONG } from './samples';

const SPORTS = [
  { name: 'Basketball', value: 45 },
  { name: '羽毛球', value: 30 },
  { name: LONG, value: 25 },
];

export const PicturesSection = () => (
  <Card HVpaddingXS>
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
      {(['games', 'teams', 'results', 'messages', 'offline', 'people', 'trophies', 'sports'] as const).map(name => (
        <EmptyPicture key={name} name={name} size={76} />
      ))}
      {['basketball', 'soccer', 'volleyball', 'flag football', 'softball', 'tennis', 'chess'].map(sport => (
        <SportImage key={sport} sport={sport} size={40} />
      ))}
      <MemberPicture size={40} />
      <MemberPicture size={40} gender="Male" />
      <MemberPicture size={40} gender="Female" />
    </View>
    <View style={{ height: 100, marginTop: 8, justifyContent: 'center' }}>
      <SportBackground sport="soccer" />
      <Text center strong style={{ color: '#fff' }}>
        Team
      </Text>
    </View>
    <DonutChart title="Games Played" slices={SPORTS} />
    <BarChart title="Game Performance" bars={SPORTS} />
  </Card>
);
