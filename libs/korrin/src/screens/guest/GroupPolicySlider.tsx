import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { LimitSlider } from '@korrin/components/LimitSlider';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'CONFIGURE_IPSK' });

interface GroupPolicySliderProps {
  limitIndex: number;
  /** The text of the limit at `limitIndex`. */
  limitSpeed: string;
  onValueChange: (limitIndex: number) => void;
}

/** Chooses the speed limit for the users of a password. */
export const GroupPolicySlider = (props: GroupPolicySliderProps) => (
  <>
    <ConfigHeader title={t('LIMITATIONS')} description={t('LIMITATIONS_SUBHEADER')} />
    <LimitSlider label={t('LIMITATIONS')} {...props} />
  </>
);
