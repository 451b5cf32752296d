import { fontAwesome } from '@/ui/icons/fontAwesome';
import { materialIcons } from '@/ui/icons/materialIcons';
import { Badge, Card, H1, H2, H3, Icon, Text, View } from '@/ui/kit';
import { CHINESE, LONG } from './samples';

export const TextsSection = () => (
  <Card HVpaddingXS>
    <H1>{LONG}</H1>
    <H2>{LONG}</H2>
    <H3>{CHINESE}</H3>
    <Text>{LONG}</Text>
    <Text lg>Large text</Text>
    <Text note>Note: game starts in 20 minutes</Text>
    <Text xs muted>
      Extra small and muted, 小字说明
    </Text>
    <Text rightAlign success>
      Won 21 – 18
    </Text>
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 10 }}>
      <Icon name="star" label="Favorite" />
      <Icon name="star" xs muted />
      <Icon name="trophy" family={fontAwesome} xxs />
      <Icon name="sports-volleyball" family={materialIcons} />
      <Icon name="chevron-forward" xs xsGrey />
    </View>
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 8 }}>
      {(['success', 'warning', 'danger', 'info', 'primary', 'grey', 'sprimary'] as const).map(look => (
        <Badge key={look} xs {...{ [look]: true }}>
          <Text>{look}</Text>
        </Badge>
      ))}
      <Badge>
        <Text>12</Text>
      </Badge>
      <Badge square success>
        <Text>OPEN</Text>
      </Badge>
      <Badge circleXs />
      <Text>Team</Text>
      <Badge triangle />
    </View>
  </Card>
);
