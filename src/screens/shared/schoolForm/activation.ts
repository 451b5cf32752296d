import { AppConfig } from '@/core/AppConfig';

/** The address for the link in a new account's activation mail, and the type of that mail. */
export const activation = () => ({ activateUrl: `${AppConfig.SITE_BASE}/VoruDeVuz.aspx`, emailType: 4 });
