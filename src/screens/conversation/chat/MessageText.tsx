import { Image, Text as Part, StyleSheet } from 'react-native';
import { openExternal } from '@/platform/openExternal';
import { pictureAddress } from '@/platform/pictureAddress';
import { Text } from '@/ui/kit';
import { EmojiHelper } from '../emoji/EmojiHelper';
import { piecesOf } from './messageHtml';

interface MessageTextProps {
  html: string;
  isOwn: boolean;
}

/** A message with its emoji, links and images in line. */
export const MessageText = ({ html, isOwn }: MessageTextProps) => (
  <Text style={[styles.text, isOwn && { color: '#fff' }]}>
    {piecesOf(html).map(({ text, src, href, isBold, isItalic }, index) => {
      if (src !== undefined) {
        const emoji = EmojiHelper.getImageFromSrc(src);
        return (
          <Image
            key={index}
            source={emoji ?? { uri: pictureAddress(src) }}
            alt={text}
            resizeMode="contain"
            style={emoji ? styles.emoji : styles.image}
          />
        );
      }
      const look = [isBold && styles.bold, isItalic && styles.italic, href && styles.link];
      return (
        <Part key={index} allowFontScaling={false} style={look} onPress={href ? () => openExternal(href) : undefined}>
          {text}
        </Part>
      );
    })}
  </Text>
);

const styles = StyleSheet.create({
  text: { color: '#000', lineHeight: 25, includeFontPadding: false },
  bold: { fontWeight: '700' },
  italic: { fontStyle: 'italic' },
  link: { color: '#FF3366', fontWeight: '300' },
  emoji: { width: 20, height: 20, transform: [{ translateY: 4 }] },
  image: { width: 24, height: 24 },
});
