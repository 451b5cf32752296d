import { StyleSheet, View } from 'react-native';
import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Card, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { MadnessBracketDetail } from './actions';
import { percentOf, readChampion } from './champion';
import { roundsOf } from './rounds';

const TEXTS = 'screens.madness.detail';

interface InfoTabProps {
  vm: MadnessBracketDetail;
  /** Shows the member's standing among all schools, not only among their own. */
  isOverall: boolean;
}

/** The member's standing, and the description and the points of the challenge. */
export function InfoTab({ vm, isOverall }: InfoTabProps) {
  const points = isOverall
    ? vm.networkMadnessBracketDetailRoundPointOutVoList
    : vm.defaultMadnessBracketDetailRoundPointOutVoList;
  return (
    <View>
      {vm.isSignedUp && (vm.isGameStarted ? <MemberCard vm={vm} isOverall={isOverall} /> : <PicksMade vm={vm} />)}
      {vm.showDescription && (
        <>
          <ListHeader text={t(`${TEXTS}.Description`)} />
          <Card style={styles.card}>
            {vm.description ? (
              <AutoHeightWebView source={{ html: formatToHtmlString(vm.description) }} />
            ) : (
              <Text lg muted center>
                {t(`${TEXTS}.NothingPostedYet`)}
              </Text>
            )}
          </Card>
        </>
      )}
      <ListHeader text={t(`${TEXTS}.Points`)} />
      <Card style={[styles.card, styles.points]}>
        {points?.length ? (
          points.map(({ roundPoint }, index) => (
            <Text key={index} muted center style={styles.point}>
              {roundPoint}
            </Text>
          ))
        ) : (
          <Text lg muted center style={{ flex: 1 }}>
            {t(`${TEXTS}.Thereisnopoint`)}
          </Text>
        )}
      </Card>
    </View>
  );
}

const progressText = (vm: MadnessBracketDetail) =>
  `${t(`${TEXTS}.Progress`)} (${percentOf(vm.predictProgress, Math.round)}%)`;

const PicksMade = ({ vm }: { vm: MadnessBracketDetail }) => (
  <>
    <ListHeader text={progressText(vm)} />
    <Card style={styles.card}>
      <Bar percent={percentOf(vm.predictProgress, Math.round)} height={18} />
    </Card>
  </>
);

function MemberCard({ vm, isOverall }: InfoTabProps) {
  const standing = isOverall ? vm.currentMemberOverallDetailVo : vm.currentMemberDetailVo;
  const { name, isOut } = readChampion(standing?.champion);
  return (
    <Card style={[styles.card, { gap: 10 }]}>
      <View style={{ flexDirection: 'row', gap: 10 }}>
        <View style={{ flex: 1, gap: 4 }}>
          <Text lg numberOfLines={2}>
            {vm.currentMemberDetailVo?.memberName}
          </Text>
          <Text note numberOfLines={2}>
            {vm.curMemberName}
          </Text>
        </View>
        <View style={{ flex: 1, gap: 4, alignItems: 'flex-end' }}>
          <Text>
            {`${t(`${TEXTS}.Rank`)}: ${standing?.rank ?? '-'}   ${t(`${TEXTS}.Points`)}: ${standing?.totalPoints ?? 0}`}
          </Text>
          <Text numberOfLines={1}>
            {`${t(`${TEXTS}.Champion`)}: `}
            <Text style={isOut && styles.out}>{name || t(`${TEXTS}.NotSelected`)}</Text>
          </Text>
        </View>
      </View>
      <View style={{ flexDirection: 'row', alignItems: 'center' }}>
        <Text note style={{ width: 105 }}>
          {progressText(vm)}
        </Text>
        <Bar percent={percentOf(vm.predictProgress, Math.round)} height={12} />
      </View>
      <View style={styles.rounds}>
        {roundsOf(vm.roundCount).map(({ field, label }) => (
          <Text key={field} xs>{`${label}: ${standing?.[field] ?? 0}`}</Text>
        ))}
      </View>
    </Card>
  );
}

const Bar = ({ percent, height }: { percent: number; height: number }) => (
  <View
    style={{
      flex: 1,
      height,
      borderRadius: height / 2,
      overflow: 'hidden',
      backgroundColor: AppColors.brand.webWinLight,
    }}
  >
    <View style={{ height, width: `${percent && Math.max(percent, 3)}%`, backgroundColor: AppColors.brand.webWin }} />
  </View>
);

const styles = StyleSheet.create({
  card: { padding: 12, marginTop: 0, marginHorizontal: 0 },
  points: { flexDirection: 'row', flexWrap: 'wrap' },
  point: { width: '33.3%', paddingVertical: 4 },
  rounds: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 12,
    paddingTop: 8,
    borderTopWidth: 1,
    borderTopColor: AppColors.background,
  },
  out: { textDecorationLine: 'line-through' },
});
