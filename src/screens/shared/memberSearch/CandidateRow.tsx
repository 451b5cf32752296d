import dayjs from 'dayjs';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Badge, Button, Text } from '@/ui/kit';
import type { AddMemberTexts } from '../schoolForm/records';
import type { MemberCandidate } from './records';

interface MemberWithWaiverProps {
  texts: AddMemberTexts;
  member: MemberCandidate;
  /** Without it the waiver can't be opened. */
  onShowWaiver?: (content: string) => void;
}

/** A member, and when they last signed a waiver. */
export function MemberWithWaiver({ texts, member, onShowWaiver }: MemberWithWaiverProps) {
  const { photo, waiver } = member;
  const signedAt = dayjs(waiver?.signedDate || null);
  const content = waiver?.signed && waiver.content;
  const open = content && onShowWaiver ? () => onShowWaiver(content) : undefined;
  return (
    <View style={styles.who}>
      <Avatar photo={photo} />
      <View style={{ flex: 1, gap: 3 }}>
        <Text>{memberName(member)}</Text>
        <Text note role={open && 'link'} onPress={open} style={{ lineHeight: 17 }}>
          {`${t(`${texts}.lastWaiverSigned`)}: `}
          {waiver?.signed ? signedAt.isValid() && signedAt.format('MM/DD/YYYY HH:mm:ss A') : t(`${texts}.none`)}
          {waiver?.signed && waiver.show && <Text note danger>{` (${t(`${texts}.notMostRecent`)})`}</Text>}
        </Text>
      </View>
    </View>
  );
}

interface CandidateRowProps extends MemberWithWaiverProps {
  sidAlias: string;
  onAdd: (member: MemberCandidate) => void;
  onUpdateSid: (member: MemberCandidate) => void;
  children?: ReactNode;
}

/** A member who was found, with a button that adds them, and a warning if the school doesn't know their student ID. */
export const CandidateRow = ({ sidAlias, onAdd, onUpdateSid, children, ...who }: CandidateRowProps) => (
  <View style={styles.row}>
    <View style={styles.line}>
      <MemberWithWaiver {...who} />
      {who.member.isAdded ? (
        <Badge success xs>
          <Text>{t(`${who.texts}.alreadyAdded`)}</Text>
        </Badge>
      ) : (
        <Button small bordered success style={styles.add} onPress={() => onAdd(who.member)}>
          {t(`${who.texts}.add`)}
        </Button>
      )}
    </View>
    {children}
    {who.member.showSid && (
      <Text xs danger role="link" onPress={() => onUpdateSid(who.member)} style={styles.warning}>
        {t(`${who.texts}.sidNotMatch`, { sidValue: sidAlias })}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { padding: 12, borderBottomWidth: 1, borderBottomColor: '#ececec', backgroundColor: '#fff' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  who: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  add: { alignSelf: 'center' },
  warning: { paddingTop: 10, paddingLeft: 44, lineHeight: 17, textDecorationLine: 'underline' },
});
