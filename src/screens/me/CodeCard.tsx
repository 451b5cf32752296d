import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

interface CodeCardProps {
  picture?: string;
  name: string;
  /** Under the name. */
  note?: string | null;
  /** Tells the member how to use the code. */
  hint: string;
  children: ReactNode;
}

/** A member's card with a code that the staff scan. */
export const CodeCard = ({ picture, name, note, hint, children }: CodeCardProps) => (
  <View style={styles.card}>
    <Thumbnail source={picture} style={[styles.picture, { backgroundColor: AppColors.brand.primary }]} />
    <View style={{ alignItems: 'center', gap: 4 }}>
      <Text center style={{ fontSize: 18, color: AppColors.textPrimary }}>
        {name}
      </Text>
      {note ? <Text style={styles.small}>{note}</Text> : null}
    </View>
    <View style={styles.code}>{children}</View>
    <Text center style={styles.small}>
      {hint}
    </Text>
  </View>
);

const PICTURE = 70;

const styles = StyleSheet.create({
  card: {
    minHeight: 380,
    width: '100%',
    // The QR code with its margin.
    minWidth: 254,
    maxWidth: 360,
    alignSelf: 'center',
    alignItems: 'center',
    gap: 12,
    marginTop: 50,
    paddingHorizontal: 15,
    paddingBottom: 20,
    borderRadius: 10,
    backgroundColor: '#fff',
  },
  picture: { width: PICTURE, height: PICTURE, borderRadius: PICTURE / 2, marginTop: -30 },
  code: { flex: 1, width: '100%', minHeight: 110, alignItems: 'center', justifyContent: 'center' },
  small: { fontSize: 12, lineHeight: 17, color: AppColors.textSecondary },
});
