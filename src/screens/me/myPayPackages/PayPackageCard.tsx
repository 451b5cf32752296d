import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatToHtmlString } from '@/core/utils';
import { type TextKey, t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Badge, Button, Icon, Pressable, Text } from '@/ui/kit';
import { type PayPackageRow, PayPackageStatus, type PayPackageVo } from './actions';

const TEXTS = 'screens.me.myPayPackages';

type BadgeLook = { text: TextKey; danger?: true; primary?: true; warning?: true; success?: true; grey?: true };
const ACTIVE: BadgeLook = { text: `${TEXTS}.active`, success: true };
const BADGES: Record<number, BadgeLook> = {
  [PayPackageStatus.INACTIVE]: { text: `${TEXTS}.inActive`, danger: true },
  [PayPackageStatus.BUY]: { text: `${TEXTS}.buy`, primary: true },
  [PayPackageStatus.RENEW]: { text: `${TEXTS}.renew`, warning: true },
  [PayPackageStatus.UPGRADE]: { text: `${TEXTS}.upgrade`, primary: true },
  [PayPackageStatus.ACTIVE]: ACTIVE,
  [PayPackageStatus.UPCOMING]: { text: `${TEXTS}.upcoming`, grey: true },
};

/** The difference in price with two decimals, half a cent rounded away from zero. */
export function upgradeFee(from: number, to: number): string {
  const fee = to - from;
  const cents = Math.round(Number((Math.abs(fee) * 100).toFixed(6)));
  return `${fee < 0 && cents > 0 ? '-' : ''}${(cents / 100).toFixed(2)}`;
}

interface PayPackageCardProps {
  row: PayPackageRow;
  onBuy: (isRenew: boolean) => void;
  onUpgrade: (to: PayPackageVo) => void;
}

/** A package that the member has or can buy, with its possible upgrades. */
export function PayPackageCard({ row, onBuy, onUpgrade }: PayPackageCardProps) {
  const [isOpen, setOpen] = useState(false);
  const { packageName, end, cost, description, canBePurchased } = row.payPackageVo;
  const { text, ...look } = BADGES[row.status] ?? ACTIVE;
  const validUntil = (date: string | null) => date && <Text note>{`${t(`${TEXTS}.validUntil`)}:${date}`}</Text>;
  return (
    <View style={styles.card}>
      <Pressable
        disabled={!description}
        aria-expanded={description ? isOpen : undefined}
        onPress={() => setOpen(!isOpen)}
        style={styles.line}
      >
        <View style={{ flex: 1, gap: 4 }}>
          <Text strong numberOfLines={2}>
            {packageName}
          </Text>
          {validUntil(end)}
        </View>
        {description ? <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} xs muted /> : null}
      </Pressable>
      {isOpen && description ? <AutoHeightWebView source={{ html: formatToHtmlString(description) }} /> : null}
      <View style={styles.line}>
        <Text style={{ flex: 1 }}>{`${t(`${TEXTS}.numOfUses`)}: ${row.usedTime ?? 0}`}</Text>
        <Badge {...look}>
          <Text style={{ color: '#fff', fontSize: 12 }}>{t(text)}</Text>
        </Badge>
      </View>
      <View style={styles.line}>
        <Text style={{ flex: 1, fontSize: 20 }}>{`${t(`${TEXTS}.$`)} ${cost}`}</Text>
        {canBePurchased && row.status === PayPackageStatus.BUY && (
          <Button small primary onPress={() => onBuy(false)}>
            {t(`${TEXTS}.buyPayPackage`)}
          </Button>
        )}
        {canBePurchased && row.status === PayPackageStatus.RENEW && (
          <Button small warning onPress={() => onBuy(true)}>
            {t(`${TEXTS}.renewPayPackage`)}
          </Button>
        )}
      </View>
      {row.canUpgradePayPackages?.map(choice => (
        <View key={choice.packageId} style={styles.upgrade}>
          <Text strong>{choice.packageName}</Text>
          {validUntil(choice.end)}
          <View style={styles.line}>
            <Text style={{ flex: 1 }}>
              {`${t(`${TEXTS}.upgradeFee`)}: ${t(`${TEXTS}.$`)} ${upgradeFee(cost, choice.cost)}`}
            </Text>
            <Button small info onPress={() => onUpgrade(choice)}>
              {t(`${TEXTS}.upgradePayPackage`)}
            </Button>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 10, padding: 14, gap: 12, borderRadius: 8, backgroundColor: '#fff' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  upgrade: { gap: 4, paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth, borderColor: '#c8cdd2' },
});
