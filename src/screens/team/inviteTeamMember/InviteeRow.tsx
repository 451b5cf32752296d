import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { Icon } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { SchoolMemberItem } from './actions';

/** Somebody on the invitation list. If only the email address is known, it is also the name. */
export interface Invitee {
  email: string;
  name: string;
  logo?: string;
}

export const inviteeOf = ({ email, avatarUrl, ...member }: SchoolMemberItem): Invitee => ({
  email,
  name: memberName(member),
  logo: avatarUrl,
});

interface InviteeRowProps {
  invitee: Invitee;
  isListed: boolean;
  onPress: () => void;
}

/** A tap adds the person to the list, or removes them. Nobody can be invited without an email address. */
export const InviteeRow = ({ invitee, isListed, onPress }: InviteeRowProps) => (
  <LinkRow
    text={invitee.name}
    note={invitee.name === invitee.email ? undefined : invitee.email}
    picture={invitee.logo ?? null}
    isPerson
    right={
      invitee.email?.includes('@') && (
        <Icon
          name={isListed ? 'remove-circle-outline' : 'add-circle-outline'}
          label={t(isListed ? 'components.frame.remove' : 'components.frame.add')}
          style={{ color: AppColors.brand[isListed ? 'danger' : 'success'] }}
        />
      )
    }
    onPress={invitee.email?.includes('@') ? onPress : undefined}
  />
);
