import { Icon, ListItem, Text, Thumbnail, View } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import type { MyNetworkItem } from './actions';

export const NetworkRow = ({ network, onPress }: { network: MyNetworkItem; onPress: () => void }) => (
  <ListItem onPress={onPress} style={{ gap: 12 }}>
    <View style={[AppStyles.mediumAvatarBorder, AppStyles.centerAligned]}>
      <Thumbnail source={network.logo} style={AppStyles.mediumAvatar} />
    </View>
    <View style={{ flex: 1 }}>
      <Text>{network.name}</Text>
      <Text note>{network.intramuralName}</Text>
    </View>
    <Icon name="chevron-forward" xs xsGrey />
  </ListItem>
);
