import { formatToHtmlString } from '@/core/utils';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { MapPlace } from '@/ui/components/media/MapPlace';
import { Text } from '@/ui/kit';
import type { FacilityPlace } from '../shared/facility/records';

interface FacilityAddressProps {
  place: FacilityPlace;
  texts: 'screens.facility.views.facilityInfo' | 'screens.network.facilityDetail';
}

/** A facility's description, which scrolls if it is long, and its address. */
export const FacilityAddress = ({ place: { location, lat, lon }, texts }: FacilityAddressProps) => (
  <>
    <ListHeader text={t(`${texts}.description`)} />
    {!!location?.description && (
      <AutoHeightWebView
        source={{ html: formatToHtmlString(location.description) }}
        maxHeight={60}
        containerStyle={{ backgroundColor: '#fff', paddingHorizontal: 8 }}
      />
    )}
    <ListHeader text={t(`${texts}.address`)} />
    <MapPlace lat={lat} lon={lon} picture={location?.locationImgPathFull}>
      <Text muted style={{ flex: 1 }}>
        {location?.location}
      </Text>
    </MapPlace>
  </>
);
