import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, ListItem, Text } from '@/ui/kit';
import { openPlayer, SessionFact } from '../Person';
import type { SessionArea } from '../records';
import type { MemberChanges } from './memberChanges';
import { ParticipantsView } from './ParticipantsView';
import type { SessionInfoVm } from './records';

interface SessionInfoViewProps {
  area: SessionArea;
  viewModel: SessionInfoVm;
  /** Only for staff, who may change the lists. */
  changes?: MemberChanges;
}

/** A session's details, its instructors and its participants. */
export function SessionInfoView({ area, viewModel, changes }: SessionInfoViewProps) {
  const texts = `screens.${area}.views.sessionInfo` as const;
  const { numOfParticipants, maxParticipants, address, paymentInstruction, description, participantsVm } = viewModel;
  const registration = [viewModel.registerStart, viewModel.registerEnd].join(' - ').trim();
  return (
    <View>
      <View style={styles.facts}>
        <SessionFact label={t(`${texts}.registration`)}>{registration}</SessionFact>
        <SessionFact label={t(`${texts}.participants`)}>
          <Text note>{t(`${texts}.num`)}: </Text>
          {numOfParticipants}
          <Text note>{`   ${t(`${texts}.max`)}: `}</Text>
          {maxParticipants || t(`${texts}.unlimited`)}
        </SessionFact>
        {address ? (
          <SessionFact label={t(`${texts}.address`)} numberOfLines={1}>
            {address}
          </SessionFact>
        ) : null}
        {paymentInstruction ? <SessionFact label={t(`${texts}.payment`)}>{paymentInstruction}</SessionFact> : null}
      </View>
      {viewModel.instructors?.map(({ memberId, name, photo }) => (
        <ListItem key={memberId} onPress={() => openPlayer(memberId, name)} style={{ gap: 12 }}>
          <Avatar photo={photo} />
          <View style={{ flex: 1, gap: 3 }}>
            <Text>{name}</Text>
            <Text note>{t(`${texts}.instructor`)}</Text>
          </View>
          <Icon name="chevron-forward-sharp" xs xsGrey />
        </ListItem>
      ))}
      {description ? (
        <>
          <ListHeader text={t(`${texts}.description`)} />
          <View style={styles.html}>
            <AutoHeightWebView source={{ html: description }} />
          </View>
        </>
      ) : null}
      {participantsVm && (
        <ParticipantsView
          area={area}
          viewModel={participantsVm}
          count={viewModel.numOfParticipants}
          isConnected={viewModel.isConnected}
          changes={changes}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 12, marginBottom: 6, padding: 14, backgroundColor: '#fff' },
  html: { paddingHorizontal: 12, backgroundColor: '#fff' },
});
