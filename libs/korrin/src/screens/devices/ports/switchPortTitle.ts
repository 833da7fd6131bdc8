import { I18n } from '@korrin/i18n/translator';

/** A port without a name goes by its number. */
export const switchPortTitle = (portId: string, name?: string | null): string =>
  name ?? I18n.t('PORTS.NUMBER', { port_number: portId });
