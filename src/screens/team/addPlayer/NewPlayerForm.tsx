import { type ComponentProps, useState } from 'react';
import { t } from '@/i18n';
import { NewMemberForm } from '../../shared/memberSearch/NewMemberForm';
import { JerseyChoice } from '../JerseyChoice';
import type { AddPlayerVm } from './actions';

const TEXTS = 'screens.team.addPlayer';
type FormProps = ComponentProps<typeof NewMemberForm>;

interface NewPlayerFormProps extends Omit<FormProps, 'texts' | 'vm' | 'onCreate' | 'children'> {
  vm: AddPlayerVm;
  onCreate: (account: Parameters<FormProps['onCreate']>[0], jerseyNumber: string) => void;
}

/** A form for a player whom the search hasn't found: creates an account, and sets the jersey number. */
export function NewPlayerForm({ vm, onCreate, ...form }: NewPlayerFormProps) {
  const [jerseyNumber, setJerseyNumber] = useState('');
  return (
    <NewMemberForm {...form} texts={TEXTS} vm={vm} onCreate={account => onCreate(account, jerseyNumber)}>
      {vm.useJerseyNumbers && (
        <JerseyChoice
          label={t(`${TEXTS}.jerseyNumber`)}
          value={jerseyNumber}
          taken={vm.teamJerseyDic}
          onChange={setJerseyNumber}
        />
      )}
    </NewMemberForm>
  );
}
