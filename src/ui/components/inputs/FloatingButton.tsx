/*
 * Draws an icon on a disc in the brand colour. It is positioned absolutely, so it takes no room in
 * the layout of its parent.
 */
import { StyleSheet } from 'react-native';
import { Icon, Pressable } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';

/** A round button over the lower right corner of a page. */
export const FloatingButton = ({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) => (
  <Pressable
    aria-label={label}
    onPress={onPress}
    style={[styles.button, AppStyles.btnShadow, { backgroundColor: AppColors.brand.primary }]}
  >
    <Icon name={icon} white style={{ fontSize: 32 }} />
  </Pressable>
);

/**
 * The radius is half of the side, 28 of 56, which makes the square a circle.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 20,
    bottom: 20,
    width: 56,
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    elevation: 4,
  },
});
