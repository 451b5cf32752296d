import { useState } from 'react';
import { View } from 'react-native';
import { MemberPicture } from '@/images/MemberPicture';
import { Text, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

interface AvatarProps {
  photo?: string | null;
  initials?: string | null;
  /** The color behind the initials. The default is the school's color. */
  color?: string | null;
  size?: number;
}

/** A member's photo. If there is none, or it can't be loaded, the initials or a drawn portrait. */
export function Avatar({ photo, initials, color, size = 32 }: AvatarProps) {
  const [missing, setMissing] = useState<string>();
  const round = { width: size, height: size, borderRadius: size / 2 };
  if (photo && photo !== missing) {
    return <Thumbnail source={photo} onError={() => setMissing(photo)} style={round} />;
  }
  if (!initials) return <MemberPicture size={size} />;
  return (
    <View
      style={[
        round,
        { alignItems: 'center', justifyContent: 'center', backgroundColor: color || AppColors.brand.primary },
      ]}
    >
      <Text white style={{ fontSize: size * 0.42, lineHeight: size * 0.6 }}>
        {initials}
      </Text>
    </View>
  );
}
