import { View } from 'react-native';
import { Icon, ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';

interface LinkRowProps {
  text?: string | null;
  note?: string;
  /** The address of a picture; null where this row has none and others do. */
  picture?: string | null;
  numberOfLines?: number;
  onPress: () => void;
}

/** A row that opens what it names. */
export const LinkRow = ({ text, note, picture, numberOfLines = 1, onPress }: LinkRowProps) => (
  <ListItem onPress={onPress} style={{ gap: 12 }}>
    {picture !== undefined && (
      <View style={[AppStyles.mediumAvatarBorder, { backgroundColor: AppColors.textGrey }]}>
        <Thumbnail source={picture} style={AppStyles.mediumAvatar} />
      </View>
    )}
    <View style={{ flex: 1, gap: 3 }}>
      <Text numberOfLines={numberOfLines}>{text}</Text>
      {note !== undefined && <Text note>{note}</Text>}
    </View>
    <Icon name="chevron-forward-sharp" xs xsGrey />
  </ListItem>
);
