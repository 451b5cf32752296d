import type { StickySection } from '@/ui/components/tabs/sections';
import { handleSectionLayoutUpdated, type IntramuralStore } from './actions';
import { FacilitiesControls } from './facilities/FacilitiesControls';
import { LeadersControls } from './leaders/LeadersControls';
import { ScheduleControls } from './schedule/ScheduleControls';

/** The user's actions on each tab. */
export const controlsOf = (pageStore: IntramuralStore) => ({
  sports: {
    pinHeaders: (sections: StickySection[]) => void pageStore.dispatch(handleSectionLayoutUpdated('sports', sections)),
  },
  schedule: new ScheduleControls(pageStore),
  facilities: new FacilitiesControls(pageStore),
  leaders: new LeadersControls(pageStore, 'leaders'),
  'leaders@teams': new LeadersControls(pageStore, 'leaders@teams'),
  'leaders@playerstats': new LeadersControls(pageStore, 'leaders@playerstats'),
});

export type Controls = ReturnType<typeof controlsOf>;
