import { StyleSheet, View } from 'react-native';
import { showAlert } from '@/core/prompts';
import { t } from '@/i18n';
import { SwipeButton } from '@/ui/components/inputs/SwipeButton';
import { SwipeRow } from '@/ui/components/inputs/SwipeRow';
import { ThemeVariables } from '@/ui/kit';

const TEXTS = 'screens.facility.views.areaList';

interface StaffRowProps {
  isStaff?: boolean;
  /** The row is being deleted. */
  isBusy?: boolean;
  onEdit: () => void;
  onDelete: () => void;
  /** The question that is asked before deleting. */
  question: string;
  children: React.ReactNode;
}

/** A row of a facility's list, which the staff can edit and delete. */
export function StaffRow({ isStaff, isBusy, onEdit, onDelete, question, children }: StaffRowProps) {
  const row = <View style={[styles.row, isBusy && styles.busy]}>{children}</View>;
  if (!isStaff || isBusy) return row;
  const askToDelete = () =>
    showAlert('', question, [
      { text: t(`${TEXTS}.ok`), onPress: onDelete },
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
    ]);
  const buttons = (close: () => void) => (
    <>
      <SwipeButton primary close={close} onPress={onEdit}>
        {t(`${TEXTS}.edit`)}
      </SwipeButton>
      <SwipeButton danger close={close} onPress={askToDelete}>
        {t(`${TEXTS}.delete`)}
      </SwipeButton>
    </>
  );
  return <SwipeRow actions={buttons}>{row}</SwipeRow>;
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 62,
    paddingHorizontal: 10,
    gap: 8,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  busy: { opacity: 0.4 },
});
