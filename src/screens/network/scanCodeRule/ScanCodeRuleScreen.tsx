import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { ruleSlice } from '../idRule/actions';
import type { Draft } from '../idRule/draft';
import { IdRulePage } from '../idRule/IdRulePage';
import { ScanSample } from '../idRule/ScanSample';

const TEXTS = 'screens.network.scanCodeRule';
const slice = ruleSlice('scanCodeRule');

/** How the student ID is found in a scanned code. */
class ScanCodeRule extends IdRulePage {
  readonly routeName = Routes.app.main.network.scanCodeRule;
  protected readonly name = 'scanCodeRule';
  protected readonly title = t(`${TEXTS}.ScanCodeRule`);

  protected stepsOf() {
    return [
      t(`${TEXTS}.ConfigScanCodeTip1`),
      t(`${TEXTS}.ConfigScanCodeTip2`),
      t(`${TEXTS}.ConfigScanCodeTip4`),
      t(`${TEXTS}.ConfigScanCodeTip5`),
    ];
  }

  protected renderSample(draft: Draft) {
    return <ScanSample draft={draft} onChange={this.change} />;
  }
}

export const ScanCodeRuleScreen = connectScreen(slice, ScanCodeRule);
