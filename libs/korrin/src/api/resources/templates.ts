import { z } from 'zod';
import { createQuery } from '../queries';
import { request } from '../request';
import { SsidsSchema } from './ssids';
import { VlanPayloadSchema } from './vlans';

// A network's SSIDs and VLANs as a template. The template file contains only the fields of these schemas.

const exportTemplateUrl = '/lumo/export_template';

export const ExportTemplateType = { ssid: 'ssid', vlan: 'vlan', all: 'all' } as const;
export type ExportTemplateType = (typeof ExportTemplateType)[keyof typeof ExportTemplateType];

export const VlanExportSchema = VlanPayloadSchema.extend({ id: z.number(), name: z.string() }).describe(
  'VlanPayloadSchema',
);

export const ExportTemplateResponseSchema = z.object({
  ssids: SsidsSchema.optional(),
  vlans: z.array(VlanExportSchema).optional(),
});
export type ExportTemplateResponse = z.output<typeof ExportTemplateResponseSchema>;

export const fetchExportTemplate = (variables: {
  networkId?: string;
  type?: ExportTemplateType;
  /** Replaces the names of SSIDs and VLANs by generic ones, such as "VLAN 20". */
  cleanNames?: boolean;
  /** Numbers of the chosen SSIDs, joined by commas; all when absent. */
  ssidId?: string;
  /** Ids of the chosen VLANs, joined by commas; all when absent. */
  vlanId?: string;
  keepDhcp?: boolean;
}) => request(ExportTemplateResponseSchema, 'GET', exportTemplateUrl, { queryParams: variables });

export const useExportTemplate = createQuery({
  baseQueryKey: exportTemplateUrl,
  queryFn: fetchExportTemplate,
  staleTime: Number.POSITIVE_INFINITY,
});
