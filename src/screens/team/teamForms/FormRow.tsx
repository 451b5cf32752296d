import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { SwipeRow } from '@/ui/components/inputs/SwipeRow';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Badge, ListItem, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import type { MemberForm } from './actions';

const TEXTS = 'screens.team.teamForms';
const APPROVED = 2;
const BADGES: Record<number, { warning?: boolean; success?: boolean; danger?: boolean } | undefined> = {
  1: { warning: true },
  [APPROVED]: { success: true },
  [-1]: { danger: true },
};

interface FormRowProps {
  form: MemberForm;
  isOpening?: boolean;
  isDeleting?: boolean;
  onFill: () => void;
  onCopy: () => void;
  onDelete: () => void;
}

/** A form of the team, and the state of the member's response. A swipe shows more actions. */
export function FormRow({ form, isOpening, isDeleting, onFill, onCopy, onDelete }: FormRowProps) {
  const { id, formTitle, submittedTo, lastUpdatedOn, formStatus, isRequired, isLocked } = form;
  const state = BADGES[formStatus];
  const row = (
    <ListItem onPress={onFill} style={{ gap: 10 }}>
      <Thumbnail source={form.logo} style={AppStyles.smallAvatarBorder} />
      <View style={styles.texts}>
        <Text numberOfLines={2}>{submittedTo ? `${formTitle}(${submittedTo})` : formTitle}</Text>
        {id ? <Text note>{`${t(`${TEXTS}.MyFormLastUpdatedOn`)} ${lastUpdatedOn ?? ''}`}</Text> : null}
      </View>
      <Badge xs center {...(state ?? (isRequired ? { danger: true } : { grey: true }))}>
        <Text>{state ? form.statusDescription : t(isRequired ? `${TEXTS}.Required` : `${TEXTS}.Optional`)}</Text>
      </Badge>
    </ListItem>
  );
  if (!id || formStatus === APPROVED) return row;
  return (
    <SwipeRow
      key={id}
      actions={
        <>
          <LoadingButton hiddenBtn info isLoading={isOpening} onPress={onCopy} style={styles.button}>
            {t(`${TEXTS}.MakeANewCopy`)}
          </LoadingButton>
          {!isLocked && (
            <LoadingButton hiddenBtn danger isLoading={isDeleting} onPress={onDelete} style={styles.button}>
              {t(`${TEXTS}.DeleteResponse`)}
            </LoadingButton>
          )}
        </>
      }
    >
      {row}
    </SwipeRow>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, gap: 3 }, button: { width: 100 } });
