/*
 * Lays out a step inside the caller's `Dialog`, which is why it returns a fragment of body and
 * footer. The picture is at most 220 wide, and narrower where `widthTwoThirds` is smaller: 200
 * gives 200.
 */
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { RatingPicture } from '@/images/RatingPicture';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Button, Text } from '@/ui/kit';
import { AppSizes } from '@/ui/styles';

interface PictureNoteProps {
  text: string;
  button: string;
  onPress: () => void;
  /**
   * Placed below the text. The rating step passes its stars here, and the store step passes
   * nothing.
   */
  children?: ReactNode;
}

/** A step of the rating prompt: a picture, a line of text and one button. */
export const PictureNote = ({ text, button, onPress, children }: PictureNoteProps) => (
  <>
    <Dialog.Body>
      <ScrollView contentContainerStyle={{ alignItems: 'center', gap: 14, paddingTop: 6 }}>
        <RatingPicture width={Math.min(220, AppSizes.screen.widthTwoThirds)} />
        <Text center>{text}</Text>
        {children}
      </ScrollView>
    </Dialog.Body>
    <Dialog.Footer>
      <Button warning full onPress={onPress} style={{ flex: 1 }}>
        {button}
      </Button>
    </Dialog.Footer>
  </>
);
