import { StyleSheet, View } from 'react-native';
import { Icon, Image, Pressable } from '@/ui/kit';
import { photoRows } from './photoRows';

interface PhotoGridProps {
  photos: string[];
  /** A screen reader reads this text for each photo, followed by the photo's number. */
  label: string;
  onOpen: (index: number) => void;
}

/** The photos of a post, up to three rows of them. */
export function PhotoGrid({ photos, label, onOpen }: PhotoGridProps) {
  const { rows, height, hasMore } = photoRows(photos);
  return (
    <View style={styles.grid}>
      {rows.map((row, rowIndex) => (
        <View key={rowIndex} style={styles.row}>
          {row.map((photo, column) => {
            const index = rowIndex * 3 + column;
            return (
              <Pressable
                key={index}
                aria-label={`${label} ${index + 1}`}
                onPress={() => onOpen(index)}
                // In later rows, a photo always has a third of the width, so that it lines up with the first row.
                style={[{ height }, rowIndex > 0 ? styles.third : styles.share]}
              >
                <Image source={photo} contentFit="cover" style={styles.photo} />
                {hasMore && index === 8 && (
                  <View style={styles.more}>
                    <Icon name="ellipsis-horizontal" white style={{ fontSize: 36 }} />
                  </View>
                )}
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

const GAP = 4;
const styles = StyleSheet.create({
  grid: { gap: GAP },
  row: { flexDirection: 'row', gap: GAP },
  share: { flex: 1 },
  third: { width: '32.6%' },
  photo: { flex: 1, borderRadius: 4, backgroundColor: '#eceef0' },
  more: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,.2)',
  },
});
