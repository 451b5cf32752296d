import type { StickySection } from '@/ui/components/tabs/sections';
import { type Home, handleSectionLayoutUpdated } from './actions';
import { FacilitiesControls } from './facilities/FacilitiesControls';
import { LeadersControls } from './leaders/LeadersControls';
import { ScheduleControls } from './schedule/ScheduleControls';

/** What the user can do on each tab. */
export const controlsOf = (home: Home) => ({
  sports: {
    pinHeaders: (sections: StickySection[]) => void home.dispatch(handleSectionLayoutUpdated('sports', sections)),
  },
  schedule: new ScheduleControls(home),
  facilities: new FacilitiesControls(home),
  leaders: new LeadersControls(home, 'leaders'),
  'leaders@teams': new LeadersControls(home, 'leaders@teams'),
  'leaders@playerstats': new LeadersControls(home, 'leaders@playerstats'),
});

export type Controls = ReturnType<typeof controlsOf>;
