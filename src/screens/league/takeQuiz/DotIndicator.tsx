import { View } from 'react-native';
import { Icon } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** Shows the user's progress: the dots up to the current one are filled, and the current one is colored. */
export const DotIndicator = ({ totalCount, currentIndex }: { totalCount: number; currentIndex: number }) => (
  <View
    style={{ flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 4, padding: 10 }}
    role="progressbar"
    aria-valuemin={1}
    aria-valuemax={totalCount}
    aria-valuenow={currentIndex + 1}
  >
    {Array.from({ length: totalCount }, (_, index) => (
      <Icon
        key={index}
        name={index <= currentIndex ? 'ellipse' : 'ellipse-outline'}
        style={{ fontSize: 10, color: index === currentIndex ? AppColors.brand.primary : '#8a9096' }}
      />
    ))}
  </View>
);
