import { Image, Text as Part, StyleSheet } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { shownPiecesOf } from '@/core/utils/messageHtml';
import { loadableUrl } from '@/platform/loadableUrl';
import { openExternal } from '@/platform/openExternal';
import { Text } from '@/ui/kit';
import { EmojiHelper } from '../emoji/EmojiHelper';

interface MessageTextProps {
  html: string;
  isOwn: boolean;
}

/** Accepts only pictures of the platform. Any other host would learn who reads the message, and when. */
function platformPicture(src: string) {
  const { SITE_BASE, APP_SERVICE_BASE } = AppConfig;
  const address = /^\/(?![/\\])/.test(src) ? SITE_BASE + src : src;
  const isFromPlatform = [SITE_BASE, APP_SERVICE_BASE].some(base => base && address.startsWith(`${base}/`));
  return isFromPlatform ? { uri: loadableUrl(address) } : undefined;
}

/** A message with its emoji, links and images in line. */
export const MessageText = ({ html, isOwn }: MessageTextProps) => (
  <Text style={[styles.text, isOwn && { color: '#fff' }]}>
    {shownPiecesOf(html).map(({ text, src = '', href, isBold, isItalic }, index) => {
      const emoji = EmojiHelper.getImageFromSrc(src);
      const picture = emoji ?? platformPicture(src);
      if (picture) {
        return (
          <Image
            key={index}
            source={picture}
            alt={text}
            resizeMode="contain"
            style={emoji ? styles.emoji : styles.image}
          />
        );
      }
      const look = [isBold && styles.bold, isItalic && styles.italic, href && styles.link];
      return (
        <Part key={index} allowFontScaling={false} style={look} onPress={href ? () => openExternal(href) : undefined}>
          {text || src}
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
