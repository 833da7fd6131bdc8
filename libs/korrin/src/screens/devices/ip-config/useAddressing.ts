import { useManagementInterface } from '@korrin/api/resources/deviceOperations';

/**
 * How a device gets its IP address. An incomplete response is an error. Otherwise the form would be empty, and saving it would
 * remove a static address.
 */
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
