import { formatToHtmlString } from '@/core/utils';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';

/** A facility's description: a few lines that scroll in their place. */
export const Description = ({ html }: { html?: string | null }) =>
  html ? (
    <AutoHeightWebView
      source={{ html: formatToHtmlString(html) }}
      maxHeight={60}
      containerStyle={{ backgroundColor: '#fff', paddingHorizontal: 8 }}
    />
  ) : null;
