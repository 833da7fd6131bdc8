/*
 * Starts the cloud from the command line and prints its URL, the table for signing in and then
 * whatever the cloud reports through `say`. Importing the module starts nothing, because `run` is
 * called only when this is the script that Node was given.
 */
import { realpathSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import { startCloud } from './server';
import { signInTable } from './world/people';

export { type Cloud, type CloudOptions, startCloud } from './server';

const run = async () => {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '4000' },
      web: { type: 'string' },
      open: { type: 'boolean', default: false },
    },
  });
  const cloud = await startCloud({
    port: Number(values.port),
    webRoot: values.web,
    isOpen: values.open,
    say: (text) => console.log(text),
  });
  const what = values.web ? 'Tavrin Lumo and its cloud are at' : 'The cloud is at';
  console.log(`\n${what} ${cloud.url}`);
  if (values.open) {
    // The port comes from the running cloud's URL and not from the option, so the printed
    // addresses hold even if the two differ.
    const { port } = new URL(cloud.url);
    const addresses = Object.values(networkInterfaces()).flatMap((entries = []) => entries);
    for (const { address, family, internal } of addresses) {
      if (family === 'IPv4' && !internal)
        console.log(`Phones in this network find it there: EXPO_PUBLIC_CLOUD_URL=http://${address}:${port}`);
    }
  }
  console.log(`\n${signInTable()}\n`);
  console.log('Codes and links that the cloud sends, and calls that it refuses, show here:');
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    // As the handler runs only once per signal, a second Ctrl+C during a slow stop ends the
    // process at once.
    process.once(signal, () => {
      cloud.stop().then(() => process.exit(0));
    });
  }
};

// The script's path may be a symbolic link, while the module's URL is normally the resolved file,
// so the link is resolved before the comparison.
if (process.argv[1] && realpathSync(process.argv[1]) === fileURLToPath(import.meta.url)) {
  run().catch((error: Error) => {
    console.error(`The local cloud can't start: ${error.message}`);
    process.exit(1);
  });
}
