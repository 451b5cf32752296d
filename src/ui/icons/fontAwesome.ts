import type { IconFamily } from '@/platform/iconFont';

export const fontAwesome: IconFamily = {
  font: 'fontAwesome',
  file: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/FontAwesome.ttf'),
  glyphs: require('@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/FontAwesome.json'),
};
