import { useCloseButton } from '@korrin/components/useCloseButton';
import { Waiting } from '@korrin/components/Waiting';
import type { Readings } from '@korrin/domain/readings';

/** Shown instead of a form while its settings are unknown. Saving the form without them would switch off what is running. */
export const UnreadSettings = ({ reading }: { reading: Readings }) => {
  useCloseButton({ side: 'headerLeft' });
  return <Waiting reading={reading} />;
};
