import { StyleSheet, View } from 'react-native';
import type { ImageProps } from './Image';

/** Uses the browser's own `<img>`, because `expo-image` measures itself at each render in browsers. */
export function Image({
  source,
  contentFit = 'cover',
  accessibilityLabel,
  transition,
  onLoad,
  onError,
  style,
}: ImageProps) {
  const address = typeof source === 'object' ? source?.uri : source;
  return (
    <View style={[styles.frame, style]}>
      {address ? (
        <img
          // With a new key, the old picture is never shown while the new one loads.
          key={address}
          src={`${address}`}
          alt={accessibilityLabel ?? ''}
          loading="lazy"
          draggable={false}
          onLoad={({ currentTarget }) => {
            if (transition) currentTarget.animate({ opacity: [0, 1] }, transition);
            onLoad?.();
          }}
          onError={({ currentTarget }) => {
            currentTarget.hidden = true; // otherwise the browser shows its sign for a broken picture
            onError?.();
          }}
          style={{ position: 'absolute', width: '100%', height: '100%', objectFit: contentFit }}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
