import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { AlertText, Icon, Pressable, Text, ThemeVariables } from '@/ui/kit';

interface NoticeProps {
  text: string;
  isWarning?: boolean;
  /** Left out if the notice can't be closed. */
  onClose?: () => void;
}

/** A note for the staff. */
export const Notice = ({ text, isWarning, onClose }: NoticeProps) => (
  <View style={[styles.notice, isWarning && styles.warning]}>
    {isWarning ? (
      <AlertText style={[styles.text, styles.warning]}>{text}</AlertText>
    ) : (
      <Text style={styles.text}>{text}</Text>
    )}
    {onClose && (
      <Pressable onPress={onClose} hitSlop={12} aria-label={t('components.frame.close')}>
        <Icon name="close" xs />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  notice: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, backgroundColor: '#d9edf7' },
  text: { flex: 1, lineHeight: 20, color: '#31708f' },
  warning: { color: '#3d2a05', backgroundColor: ThemeVariables.brandWarning },
});
