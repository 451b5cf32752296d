/*
 * Draws one pressable row: a round sign in the brand color, a title with an optional note below
 * it, and a chevron at the right end. The sign's view is left out if the card has neither icon nor
 * badge.
 */
import { StyleSheet, View } from 'react-native';
import { H2, Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

export interface MenuCardProps {
  /**
   * If both are given, the icon is drawn and `badge` is ignored.
   */
  icon?: string;
  /** A short text in place of the icon. */
  badge?: string;
  title: string;
  /**
   * Its presence also makes the title strong.
   */
  note?: string;
  onPress: () => void;
}

/** An entry of a menu page, as a card. */
export const MenuCard = ({ icon, badge, title, note, onPress }: MenuCardProps) => (
  <Pressable style={styles.card} onPress={onPress}>
    {(icon || badge) && (
      <View style={[styles.icon, { backgroundColor: AppColors.brand.primary }]}>
        {icon ? (
          <Icon name={icon} style={{ fontSize: 24, color: '#fff' }} />
        ) : (
          <H2 style={{ color: '#fff' }}>{badge}</H2>
        )}
      </View>
    )}
    <View style={{ flex: 1, gap: 2 }}>
      <Text strong={!!note}>{title}</Text>
      {note && <Text note>{note}</Text>}
    </View>
    <Icon name="chevron-forward" xs muted />
  </Pressable>
);

/**
 * The icon's radius is half of its 44 by 44 box, which makes it a circle, so change the three
 * together.
 */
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
