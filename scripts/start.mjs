// npm start: the app and its local cloud on this machine. `npm start -- enterprise` starts the other flavour, `npm start -- open`
// lets phones in the same Wi-Fi network use the local cloud.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { buildWeb, install, root, step } from './tools.mjs';

const flavour = process.argv.includes('enterprise') ? 'enterprise' : 'lumo';

const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, () => probe.close(() => resolve(true)));
  });

const freePort = async (port) => ((await isFree(port)) ? port : freePort(port + 1));

try {
  await install();
  console.log('Building the web app (a minute at the first start, at once when nothing has changed) ...');
  const folder = await step(`web app, ${flavour} flavour`, () => buildWeb(flavour));
  const port = await freePort(Number(process.env.PORT ?? 4100));
  const cloud = spawn(
    process.execPath,
    [
      ...['--import', 'tsx', 'cloud/main.ts', '--port', String(port), '--web', folder],
      ...(process.argv.includes('open') ? ['--open'] : []),
    ],
    { cwd: root, stdio: 'inherit' },
  );
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => cloud.kill(signal));
  cloud.on('exit', (code) => process.exit(code ?? 0));
} catch (error) {
  console.error(error.output ?? '');
  console.error(`Could not start: ${error.message}`);
  process.exit(1);
}
