import { View } from 'react-native';
import { Circle, Path, Rect, Svg } from '@/platform/svg';

const HAIR = {
  short: 'M21 25c0-8 5-12 11-12s11 4 11 12c-3-1-5-3-6-5-3 3-10 4-16 5z',
  long: 'M19 40V26c0-9 6-14 13-14s13 5 13 14v14h-6V26c-2-1-4-3-5-5-2 3-5 5-9 6v13z',
};

interface MemberPictureProps {
  size: number;
  /** As the server sends it, such as "Male". Without it, the picture has no hair. */
  gender?: string;
}

/** Stands for a member without a photo. */
export const MemberPicture = ({ size, gender }: MemberPictureProps) => (
  <View style={{ width: size, height: size, borderRadius: size / 2, overflow: 'hidden' }}>
    <Svg width={size} height={size} viewBox="0 0 64 64" aria-hidden>
      <Rect width={64} height={64} fill="#d5e3f1" />
      <Path d="M10 64c1-14 10-20 22-20s21 6 22 20z" fill="#19589b" />
      <Circle cx={32} cy={27} r={11} fill="#fff" />
      {gender && <Path d={gender === 'Male' ? HAIR.short : HAIR.long} fill="#5b6b7a" />}
    </Svg>
  </View>
);
