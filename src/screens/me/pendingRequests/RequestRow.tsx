import { View } from 'react-native';
import { REQUEST_TYPE } from '@/core/AppConstants';
import { shortDate } from '@/core/utils/dates';
import { t } from '@/i18n';
import { AnswerButtons } from '@/ui/components/lists/AnswerButtons';
import { LinkRow } from '@/ui/components/lists/LinkRow';
import { Badge, Text } from '@/ui/kit';
import type { PendingRequest } from './actions';

const TEXTS = 'screens.me.pendingRequests';

interface RequestRowProps {
  request: PendingRequest;
  isConfirming?: boolean;
  isDenying?: boolean;
  onOpenTeam: () => void;
  onConfirm: () => void;
  onDeny: () => void;
}

/** A request of a team or a player, or a form to review, with buttons for the two answers. */
export function RequestRow({ request, isConfirming, isDenying, onOpenTeam, onConfirm, onDeny }: RequestRowProps) {
  const isForm = request.type === REQUEST_TYPE.FORM_REVIEW_REQUEST;
  const [confirm, deny] = isForm ? (['view', 'Ignore'] as const) : (['confirm', 'deny'] as const);
  return (
    <View style={{ backgroundColor: '#fff', marginBottom: 8 }}>
      {isForm ? (
        <LinkRow
          noBorder
          text={request.requestMemberName}
          note={request.mainEntityName}
          picture={request.requestMemberLogo}
          right={
            request.isRequired && (
              <Badge danger xs>
                <Text>{t(`${TEXTS}.Required`)}</Text>
              </Badge>
            )
          }
        />
      ) : (
        <LinkRow
          noBorder
          text={request.message}
          note={shortDate(request.requestDate)}
          picture={request.mainEntityLogo}
          numberOfLines={3}
          onPress={onOpenTeam}
        />
      )}
      <AnswerButtons
        answers={[
          { text: t(`${TEXTS}.${deny}`), variant: 'danger', onPress: onDeny, isBusy: isDenying },
          { text: t(`${TEXTS}.${confirm}`), variant: 'primary', onPress: onConfirm, isBusy: isConfirming },
        ]}
      />
    </View>
  );
}
