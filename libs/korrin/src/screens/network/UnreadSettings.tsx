import { useCloseButton } from '@korrin/components/useCloseButton';
import { Waiting } from '@korrin/components/Waiting';
import type { Readings } from '@korrin/domain/readings';

/** Stands in place of a form over settings that aren't known: saved, it would switch off what is running. */
export const UnreadSettings = ({ reading }: { reading: Readings }) => {
  useCloseButton({ side: 'headerLeft' });
  return <Waiting reading={reading} />;
};
