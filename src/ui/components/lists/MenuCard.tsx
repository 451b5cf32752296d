import { StyleSheet, View } from 'react-native';
import { Icon, Pressed, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

export interface MenuCardProps {
  icon?: string;
  title: string;
  note?: string;
  onPress: () => void;
}

/** An entry of a page that is a menu: where it leads, in a card of its own. */
export const MenuCard = ({ icon, title, note, onPress }: MenuCardProps) => (
  <Pressed style={styles.card} onPress={onPress}>
    {icon && (
      <View style={[styles.icon, { backgroundColor: AppColors.brand.primary }]}>
        <Icon name={icon} style={{ fontSize: 24, color: '#fff' }} />
      </View>
    )}
    <View style={{ flex: 1, gap: 2 }}>
      <Text strong={!!note}>{title}</Text>
      {note && <Text note>{note}</Text>}
    </View>
    <Icon name="chevron-forward" xs muted />
  </Pressed>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  icon: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
});
