import { useManagementInterface } from '@korrin/api/resources/deviceOperations';

/** How a device addresses itself. An answer without that is as good as none: a form without it would take a fixed address away. */
export const useAddressing = (serial: string) =>
  useManagementInterface(
    { serial },
    {
      select: ({ wan1 }) => {
        if (!wan1) throw new Error();
        return wan1;
      },
    },
  );
