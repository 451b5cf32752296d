import { t } from '@/i18n';
import { Text } from '@/ui/kit';

/** Where something takes place. Shows nothing if the place is unknown. */
export function PlaceLine({ facilityName, surfaceName }: { facilityName?: string; surfaceName?: string }) {
  const place = [facilityName, surfaceName].filter(Boolean).join(' / ');
  if (!place) return null;
  return (
    <Text note numberOfLines={1} style={{ paddingTop: 4 }}>
      {`${t('screens.intramural.views.schedule.where')}: ${place}`}
    </Text>
  );
}
