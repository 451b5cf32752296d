import { StyleSheet, View } from 'react-native';
import type { ImageProps } from './Image';

/** The browser's own picture: the phones' one measures itself here each time it is drawn. */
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
          // Another picture never begins as the one before it.
          key={address}
          src={`${address}`}
          alt={accessibilityLabel ?? ''}
          loading="lazy"
          draggable={false}
          onLoad={({ currentTarget }) => {
            if (transition) currentTarget.animate({ opacity: [0, 1] }, transition);
            onLoad?.();
          }}
          onError={onError}
          style={{ position: 'absolute', width: '100%', height: '100%', objectFit: contentFit }}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
