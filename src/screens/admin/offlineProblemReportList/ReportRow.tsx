import { StyleSheet, View } from 'react-native';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Pressable, Text } from '@/ui/kit';
import { asReportTime, type OfflineProblemReport, reportedGameType } from '../offlineProblemReport';

interface ReportRowProps {
  report: OfflineProblemReport;
  isDeleting?: boolean;
  onOpen: () => void;
  onDelete: () => void;
}

export const ReportRow = ({ report, isDeleting, onOpen, onDelete }: ReportRowProps) => (
  <View style={styles.card}>
    <Pressable onPress={onOpen} style={styles.report}>
      <View style={styles.sender}>
        <Text>{report.memberEmail}</Text>
        <Text note>{asReportTime(report.reportDate)}</Text>
      </View>
      <View style={styles.game}>
        <Text>{report.entityId}</Text>
        <Text note>{reportedGameType(report.entityType)}</Text>
      </View>
    </Pressable>
    <LoadingButton small danger isLoading={isDeleting} onPress={onDelete}>
      Delete
    </LoadingButton>
  </View>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 8,
    marginHorizontal: 10,
    padding: 12,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  report: { flex: 1, flexDirection: 'row', gap: 10 },
  sender: { flex: 3, gap: 4 },
  game: { flex: 2, gap: 4 },
});
