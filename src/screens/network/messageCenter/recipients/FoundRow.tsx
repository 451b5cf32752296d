import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Button, Icon, ListItem, Text, ThemeVariables } from '@/ui/kit';
import { RecipientType } from '../../recipients';
import type { MemberSearchItem, RecipientItem, TeamSearchItem } from './records';

const TEXTS = 'screens.network.messageCenter';

interface FoundRowProps<Item> {
  item: Item;
  /** Returns true if the message has this recipient already. */
  isAdded: (recipient: RecipientItem) => boolean;
  onAdd: (recipient: RecipientItem) => void;
}

const teamRecipient = (team: TeamSearchItem): RecipientItem => {
  const place = [team.sportName, team.leagueName, team.divisionName, team.teamName].join('/');
  const count = t(`${TEXTS}.NumberRecipients`, { count: team.memberCount });
  return {
    desc: `${place}  ${t(`${TEXTS}.TeamList`)}  (${count})`,
    type: RecipientType.TEAM,
    idOrSql: team.teamId,
    count: team.memberCount,
    email: '',
    cellPhone: '',
  };
};

const memberRecipient = (member: MemberSearchItem): RecipientItem => ({
  desc: memberName(member),
  type: RecipientType.MEMBER,
  idOrSql: member.memberId,
  count: 1,
  email: member.email,
  cellPhone: member.phone,
});

/** Returns an empty text if there is no value. */
const lineOf = (label: 'Captain' | 'Gender' | 'Email' | 'Phone', value: string) =>
  value && `${t(`${TEXTS}.${label}`)}: ${value}`;

export function FoundTeam({ item: team, ...row }: FoundRowProps<TeamSearchItem>) {
  const { logo, teamName, sportName, leagueName, divisionName, captainName, acceptPayment, paid, memberCount } = team;
  const lines = [
    [sportName, leagueName, divisionName].filter(Boolean).join('/'),
    lineOf('Captain', captainName),
    t(`${TEXTS}.NumberMembers`, { count: memberCount }),
  ];
  if (acceptPayment) lines.push(`${t(`${TEXTS}.Paid`)}: ${t(paid ? `${TEXTS}.Yes` : `${TEXTS}.No`)}`);
  const picture = <Avatar photo={logo} size={44} />;
  return <Row picture={picture} title={teamName} lines={lines} recipient={teamRecipient(team)} {...row} />;
}

export function FoundMember({ item: member, ...row }: FoundRowProps<MemberSearchItem>) {
  const { photo, isUseAvatar, avatarName, avatarBackgroundColor, gender, email, phone } = member;
  const lines = [lineOf('Gender', gender), lineOf('Email', email), lineOf('Phone', phone)];
  const picture = (
    <Avatar photo={isUseAvatar ? null : photo} initials={avatarName} color={avatarBackgroundColor} size={44} />
  );
  const recipient = memberRecipient(member);
  return <Row picture={picture} title={recipient.desc} lines={lines} recipient={recipient} {...row} />;
}

interface RowProps extends Omit<FoundRowProps<unknown>, 'item'> {
  picture: ReactNode;
  title: string;
  lines: string[];
  recipient: RecipientItem;
}

const Row = ({ picture, title, lines, recipient, isAdded, onAdd }: RowProps) => (
  <ListItem style={{ gap: 10 }}>
    {picture}
    <View style={styles.texts}>
      <Text numberOfLines={1}>{title}</Text>
      {lines.filter(Boolean).map(line => (
        <Text key={line} note numberOfLines={1}>
          {line}
        </Text>
      ))}
    </View>
    {isAdded(recipient) ? (
      <Icon name="checkmark-circle" label={t(`${TEXTS}.Include`)} style={styles.added} />
    ) : (
      <Button small primary bordered onPress={() => onAdd(recipient)} style={{ alignSelf: 'center' }}>
        {t(`${TEXTS}.AddToList`)}
      </Button>
    )}
  </ListItem>
);

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  added: { color: ThemeVariables.brandSuccess, marginHorizontal: 12 },
});
