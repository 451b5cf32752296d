import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { isGroup, RecipientType } from '../recipients';
import { RemoveButton } from './RemoveButton';
import type { RecipientItem } from './recipients/records';

interface RecipientRowsProps {
  recipients: RecipientItem[];
  onOpen: (group: RecipientItem) => void;
  onRemove: (index: number) => void;
}

/** The recipients. A tap on a group shows its members. Because of `memo`, typing doesn't render the rows again. */
export const RecipientRows = memo(function RecipientRows({ recipients, onOpen, onRemove }: RecipientRowsProps) {
  if (!recipients.length) {
    return (
      <View style={styles.row}>
        <Text muted>{t('screens.network.messageCenter.NoneSelected')}</Text>
      </View>
    );
  }
  return recipients.map((recipient, index) => {
    const { desc, type, email } = recipient;
    return (
      <View key={index} style={styles.row}>
        <Pressable disabled={!isGroup(type)} onPress={() => onOpen(recipient)} style={styles.name}>
          <Text numberOfLines={2} style={{ flexShrink: 1 }}>
            {desc}
          </Text>
          {isGroup(type) && <Icon name="people" xs muted />}
        </Pressable>
        {type === RecipientType.MEMBER && (
          <Text note numberOfLines={1} style={{ flex: 1 }}>
            {email}
          </Text>
        )}
        <RemoveButton label={desc} onPress={() => onRemove(index)} />
      </View>
    );
  });
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    marginBottom: 6,
    paddingHorizontal: 12,
    borderRadius: 6,
    backgroundColor: AppColors.background,
  },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
});
