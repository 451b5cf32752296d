import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';

interface LinkRowProps {
  text?: string | null;
  note?: string;
  /** The address of a picture. Null if only this row has none: an empty disc takes its place. */
  picture?: string | null;
  /** A person without a picture gets a drawn portrait. */
  isPerson?: boolean;
  numberOfLines?: number;
  /** Shown at the end of the row in place of the arrow. */
  right?: ReactNode;
  /** `right` contains a button. */
  containsButtons?: boolean;
  /** The content below belongs to this row. */
  noBorder?: boolean;
  disabled?: boolean;
  onPress?: () => void;
}

/** A row that usually opens what it names. */
export const LinkRow = ({ text, note, picture, isPerson, numberOfLines = 1, right, ...row }: LinkRowProps) => (
  <ListItem {...row} style={{ gap: 12 }}>
    {picture !== undefined && (
      <View style={[AppStyles.mediumAvatarBorder, { backgroundColor: AppColors.textGrey }]}>
        {isPerson ? (
          <Avatar photo={picture} size={48} />
        ) : (
          <Thumbnail source={picture} style={AppStyles.mediumAvatar} />
        )}
      </View>
    )}
    <View style={{ flex: 1, gap: 3 }}>
      <Text numberOfLines={numberOfLines}>{text}</Text>
      {note !== undefined && <Text note>{note}</Text>}
    </View>
    {right ?? (row.onPress && <Icon name="chevron-forward-sharp" xs xsGrey />)}
  </ListItem>
);
