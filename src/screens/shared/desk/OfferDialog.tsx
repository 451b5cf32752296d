import { useState } from 'react';
import { View } from 'react-native';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Icon, Text } from '@/ui/kit';
import { type CheckInRequest, type DialogAction, type PlayingTeam, TEXTS } from './records';

interface OfferDialogProps {
  title?: string;
  message: string;
  /** At most two buttons. With two of them, there is no "Cancel". */
  actions: DialogAction[];
  /** If given, the staff choose for which of these teams the member plays. */
  teams?: PlayingTeam[];
  /** The team that the staff have already chosen for this member. */
  teamId: CheckInRequest['teamId'];
  isSending?: boolean;
  onClose: () => void;
}

/** Why a member was not checked in, and what the staff can do about it. */
export function OfferDialog({ title, message, actions, teams, isSending, onClose, ...props }: OfferDialogProps) {
  const [teamId, choose] = useState(props.teamId);
  return (
    <Dialog visible isSending={isSending} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text strong>{title}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 14 }}>
        <Text center={!title} style={{ lineHeight: 21 }}>
          {message}
        </Text>
        {teams && (
          <View role="radiogroup" style={{ flexDirection: 'row', gap: 8 }}>
            {teams.map(({ id, name }) => {
              const isChosen = id === teamId;
              return (
                <Button
                  key={id}
                  role="radio"
                  aria-checked={isChosen}
                  primary={isChosen}
                  light={!isChosen}
                  style={{ flex: 1, paddingHorizontal: 8 }}
                  onPress={() => choose(id)}
                >
                  {isChosen && <Icon name="checkbox" />}
                  <Text numberOfLines={3} style={{ flexShrink: 1 }}>
                    {name}
                  </Text>
                </Button>
              );
            })}
          </View>
        )}
      </Dialog.Body>
      <Dialog.Footer>
        {actions.length < 2 && (
          <Button full light style={{ flex: 1 }} disabled={isSending} onPress={onClose}>
            {t(`${TEXTS}.Cancel`)}
          </Button>
        )}
        {actions.map(({ text, onPress }, index) => (
          <LoadingButton
            key={text}
            full
            primary={index === 0}
            light={index > 0}
            style={{ flex: 1 }}
            isLoading={isSending}
            onPress={() => onPress(teamId)}
          >
            {text}
          </LoadingButton>
        ))}
      </Dialog.Footer>
    </Dialog>
  );
}
