import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { SwitchRow } from '@/ui/components/inputs/SwitchRow';
import { ruleSlice } from '../idRule/actions';
import type { Draft } from '../idRule/draft';
import { IdRulePage } from '../idRule/IdRulePage';
import { SwipeSample } from '../idRule/SwipeSample';

const TEXTS = 'screens.network.swipeCardRule';
const slice = ruleSlice('swipeCardRule');

/** How the student ID is found in the data of a card. */
class SwipeCardRule extends IdRulePage {
  readonly routeName = Routes.app.main.network.swipeCardRule;
  protected readonly name = 'swipeCardRule';
  protected readonly title = t(`${TEXTS}.SwipeCardRule`);

  protected stepsOf({ isByTrack }: Draft) {
    const index = isByTrack ? 4 : 3;
    return [
      t(`${TEXTS}.ConfigSwipeCardTip1`),
      t(`${TEXTS}.ConfigSwipeCardTip2`),
      ...(isByTrack ? [t(`${TEXTS}.ConfigSwipeCardTip3`)] : []),
      t(`${TEXTS}.ConfigSwipeCardTip4`, { index }),
      t(`${TEXTS}.ConfigSwipeCardTip5`, { index: index + 1 }),
    ];
  }

  protected renderSwitch({ isByTrack }: Draft) {
    return (
      <SwitchRow
        label={t(`${TEXTS}.readByTrack`)}
        value={isByTrack}
        onChange={isOn => this.change({ isByTrack: isOn })}
      />
    );
  }

  protected renderSample(draft: Draft) {
    return <SwipeSample draft={draft} onChange={this.change} />;
  }
}

export const SwipeCardRuleScreen = connectScreen(slice, SwipeCardRule);
