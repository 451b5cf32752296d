import { StyleSheet, View } from 'react-native';
import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Icon } from '@/ui/kit';
import { SessionFact } from '../Person';
import type { SessionArea } from '../records';

export interface ClassInfoVm {
  address: string;
  duration: string;
  classInstruction?: string | null;
  description?: string | null;
}

/** The address, the duration and the description of a class. */
export function ClassInfoView({ area, viewModel }: { area: SessionArea; viewModel: ClassInfoVm }) {
  const texts = `screens.${area}.views.classInfo` as const;
  const { address, duration, classInstruction, description } = viewModel;
  return (
    <View>
      <ListHeader text={t(`${texts}.info`)} />
      <View style={styles.facts}>
        <View style={styles.fact}>
          <Icon name="location" muted />
          <SessionFact label={t(`${texts}.address`)}>{address}</SessionFact>
        </View>
        <View style={styles.fact}>
          <Icon name="time-outline" muted />
          <SessionFact label={t(`${texts}.duration`)}>{duration}</SessionFact>
        </View>
      </View>
      {classInstruction ? <Markup title={t(`${texts}.instruction`)} html={classInstruction} /> : null}
      {description ? <Markup title={t(`${texts}.description`)} html={formatToHtmlString(description)} /> : null}
    </View>
  );
}

const Markup = ({ title, html }: { title: string; html: string }) => (
  <>
    <ListHeader text={title} />
    <View style={styles.markup}>
      <AutoHeightWebView source={{ html }} />
    </View>
  </>
);

const styles = StyleSheet.create({
  facts: { gap: 14, padding: 12, backgroundColor: '#fff' },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  markup: { paddingHorizontal: 12, backgroundColor: '#fff' },
});
