import { t } from '@/i18n';
import { Panel } from '@/ui/components/drawer/Panel';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { JoinedTeam } from '../../shared/memberSearch/records';

const TEXTS = 'screens.team.addPlayer';

/** The teams that a member already plays for, collapsed at first. */
export const JoinedTeams = ({ teams }: { teams?: JoinedTeam[] | null }) => (
  <Panel
    defaultExpanded={false}
    style={{ paddingLeft: 44 }}
    panelHead={(panel, isOpen) => (
      <Pressable
        onPress={panel.toggle}
        aria-expanded={isOpen}
        style={{ flexDirection: 'row', alignItems: 'center', minHeight: 36, gap: 6 }}
      >
        <Text note>{`${t(`${TEXTS}.teams`)}:`}</Text>
        {!isOpen && (
          <Text note style={{ color: AppColors.brand.info }}>
            {t(`${TEXTS}.viewJoinedTeams`)}
          </Text>
        )}
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} xxs muted />
      </Pressable>
    )}
  >
    {!teams?.length && <Text note>{t(`${TEXTS}.na`)}</Text>}
    {teams?.map(({ sportName, leagueName, divisionName, teamName }) => {
      const place = [sportName, leagueName, divisionName, teamName].filter(Boolean).join(' \\ ');
      return (
        <Text key={place} note style={{ lineHeight: 18 }}>
          {place}
        </Text>
      );
    })}
  </Panel>
);
