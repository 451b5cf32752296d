import { View } from 'react-native';
import { PromptPicture } from '@/images/PromptPicture';
import { Text } from '@/ui/kit';
import { AppSizes } from '@/ui/styles';

const PICTURE_WIDTH = Math.min(220, AppSizes.screen.widthTwoThirds);

/** The text of both global prompts, under their picture. */
export const PromptNote = ({ text }: { text: string }) => (
  <View style={{ alignItems: 'center', gap: 14, paddingTop: 6 }}>
    <PromptPicture width={PICTURE_WIDTH} />
    <Text muted center style={{ fontSize: 14 }}>
      {text}
    </Text>
  </View>
);
