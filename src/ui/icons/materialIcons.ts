import type { IconFamily } from '@/platform/iconFont';

export const materialIcons: IconFamily = {
  font: 'materialIcons',
  file: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialIcons.ttf'),
  glyphs: require('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialIcons.json'),
};
