/*
 * Shows a text with the bracket picture on a strip that can be tapped. The tap passes `networkId`
 * on as the `id` of the page that it opens.
 */
import { StyleSheet } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { BracketBanner } from '@/images/BracketBanner';
import { Pressable, Text } from '@/ui/kit';

/**
 * Also used by `SchoolHomeFrame`, which raises its floating video by 30 (35 - 5) when the strip is
 * there.
 */
export const STRIP_HEIGHT = 35;

interface BracketStripProps {
  networkId: string;
  text: string;
  height?: number;
}

/** A banner that opens the school's bracket challenge. */
export const BracketStrip = ({ networkId, text, height = STRIP_HEIGHT }: BracketStripProps) => (
  <Pressable
    onPress={() => NavigationService.navigateToPage(Routes.app.madness.self, { id: networkId })}
    style={[styles.strip, { height }]}
  >
    <BracketBanner />
    <Text lg white center strong>
      {text}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  strip: { justifyContent: 'center' },
});
