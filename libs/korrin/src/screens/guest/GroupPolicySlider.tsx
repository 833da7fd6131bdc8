import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { LimitSlider } from '@korrin/components/LimitSlider';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'CONFIGURE_IPSK' });

interface GroupPolicySliderProps {
  limitIndex: number;
  /** The limit of that step, in words. */
  limitSpeed: string;
  onValueChange: (limitIndex: number) => void;
}

/** Chooses how fast the people with a password may be. */
export const GroupPolicySlider = (props: GroupPolicySliderProps) => (
  <>
    <ConfigHeader title={t('LIMITATIONS')} description={t('LIMITATIONS_SUBHEADER')} />
    <LimitSlider label={t('LIMITATIONS')} {...props} />
  </>
);
