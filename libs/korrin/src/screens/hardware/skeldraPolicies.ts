/*
 * Reads the DNS-security policies of an organisation, keeps the supported ones, and turns their
 * names into translated texts.
 */
import { type SkeldraPolicy, useSkeldraPolicies } from '@korrin/api/resources/dnsSecurity';
import { I18n } from '@korrin/i18n/translator';
import {
  SKELDRA_POLICIES_TO_TRANSLATION_KEY,
  SUPPORTED_SKELDRA_POLICIES,
} from '@korrin/store/selectors/dnsSecurity';

/** The organisation's policies that the app offers. */
export const useLumoSkeldraPolicies = (organizationId: string | undefined) =>
  useSkeldraPolicies(
    { organizationId },
    {
      enabled: Boolean(organizationId),
      select: (policies) => policies.filter(({ name }) => SUPPORTED_SKELDRA_POLICIES.includes(name)),
    },
  );

/**
 * Widened to any string, so that looking up an unknown name has the type `undefined` and must be
 * handled.
 */
const segments: Readonly<Record<string, string | undefined>> = SKELDRA_POLICIES_TO_TRANSLATION_KEY;

const textOf = (name: string, part: 'TITLE' | 'MESSAGE') => {
  const segment = segments[name];
  return segment && I18n.t(`SKELDRA.POLICY.POLICIES.${segment}.${part}`);
};

/**
 * A policy without a translation key shows its raw name as the title, but has no message.
 */
export const policyTitle = ({ name }: SkeldraPolicy) => textOf(name, 'TITLE') ?? name;
export const policyMessage = ({ name }: SkeldraPolicy) => textOf(name, 'MESSAGE');
