/*
 * Draws five stars and fills them up to `rating`. With 3, the first three are filled, but only the
 * third is checked for screen readers.
 */
import { View } from 'react-native';
import { Icon, Pressable } from '@/ui/kit';

interface StarRatingProps {
  /** 0 while none is chosen. */
  rating: number;
  /**
   * Receives the tapped star, 1 to 5. The row itself changes only when the parent passes a new
   * `rating`.
   */
  onRatingCompleted: (rating: number) => void;
}

const STARS = [1, 2, 3, 4, 5];

export const StarRating = ({ rating, onRatingCompleted }: StarRatingProps) => (
  <View role="radiogroup" style={{ flexDirection: 'row', justifyContent: 'center' }}>
    {STARS.map(star => (
      <Pressable
        key={star}
        role="radio"
        aria-checked={star === rating}
        aria-label={`${star} / ${STARS.length}`}
        onPress={() => onRatingCompleted(star)}
        style={{ padding: 6 }}
      >
        <Icon name={star <= rating ? 'star' : 'star-outline'} style={{ fontSize: 35, color: '#eea236' }} />
      </Pressable>
    ))}
  </View>
);
