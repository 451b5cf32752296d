import { Icon, Pressed, Text } from '@/ui/kit';
import { ROW_COLOR, SIGNED_OUT_COLOR } from './SignedOutFrame';

/** The chosen school; a tap leads to the choice of another. */
export const SchoolRow = ({ name, onPress }: { name: string; onPress: () => void }) => (
  <Pressed
    onPress={onPress}
    style={{
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 48,
      paddingHorizontal: 12,
      marginBottom: 10,
      borderRadius: 8,
      backgroundColor: ROW_COLOR,
    }}
  >
    <Icon name="search" xs style={{ color: SIGNED_OUT_COLOR }} />
    <Text numberOfLines={1} style={{ flex: 1, color: SIGNED_OUT_COLOR }}>
      {name}
    </Text>
    <Icon name="chevron-forward" xs style={{ color: SIGNED_OUT_COLOR }} />
  </Pressed>
);
