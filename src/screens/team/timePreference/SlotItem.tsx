import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Icon, Text } from '@/ui/kit';
import type { SlotRow } from './slots';

interface SlotItemProps {
  row: SlotRow;
  isExecuting?: boolean;
  action: (row: SlotRow) => void;
}

/** A time, and whether the team can play then. */
export const SlotItem = memo(({ row, isExecuting = false, action }: SlotItemProps) => {
  const { title, label, isFirst, isOpen, isPartlyMarked, hasAvailableTimeSlot } = row;
  return (
    <View style={[styles.row, isFirst && styles.first]}>
      <Text muted={!hasAvailableTimeSlot} numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <Text xs muted={!hasAvailableTimeSlot} numberOfLines={2} style={styles.label}>
        {label}
      </Text>
      <LoadingButton
        small
        success={isOpen}
        danger={!isOpen}
        isLoading={isExecuting}
        spinnerSize={8}
        onPress={() => action(row)}
        role="switch"
        aria-checked={isOpen}
        aria-label={label}
        style={styles.button}
      >
        {isExecuting ? null : (
          <>
            <Icon name={isOpen ? 'checkmark' : 'close'} />
            {isPartlyMarked && <Text>*</Text>}
          </>
        )}
      </LoadingButton>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 12,
    backgroundColor: '#fff',
  },
  first: { borderTopWidth: 1, borderTopColor: '#e4e7ea' },
  title: { flex: 2 },
  label: { flex: 4 },
  button: { width: 50, alignSelf: 'center', paddingHorizontal: 0, gap: 1 },
});
