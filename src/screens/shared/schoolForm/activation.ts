import { AppConfig } from '@/core/AppConfig';

/** Where the link in a new account's activation mail leads, and which mail it is. */
export const activation = () => ({ activateUrl: `${AppConfig.SITE_BASE}/VoruDeVuz.aspx`, emailType: 4 });
