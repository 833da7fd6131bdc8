import { I18n } from '@korrin/i18n/translator';

/** Returns the name of a port, or its number if it has no name. */
export const switchPortTitle = (portId: string, name?: string | null): string =>
  name ?? I18n.t('PORTS.NUMBER', { port_number: portId });
