import { View } from 'react-native';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import type { ClassSessionSummary, SessionArea } from '../records';
import { SessionRow } from '../SessionRow';

interface ConnectedSessionsProps {
  area: SessionArea;
  sessions: ClassSessionSummary[];
  onSelect: (sessionId: ClassSessionSummary['id']) => void;
}

/** The other sessions of a series. A tap shows the session on the same page. */
export const ConnectedSessions = ({ area, sessions, onSelect }: ConnectedSessionsProps) =>
  sessions.length === 0 ? (
    <EmptyState text={t(`screens.${area}.views.sessionList.noSession`)} />
  ) : (
    sessions.map(session => (
      <View key={session.id}>
        <ListHeader text={session.startDateStr ?? ''} />
        <SessionRow session={session} onPress={({ id }) => onSelect(id)} />
      </View>
    ))
  );
