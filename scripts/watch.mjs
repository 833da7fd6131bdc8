// npm run watch: rebuilds the app at each reload of the page, for development. `-- enterprise` takes the other flavour, and
// `--port 8082` another port. Then, in another shell:
//   node --import tsx cloud/main.ts --port 4100 --web http://localhost:8081
import { spawn } from 'node:child_process';
import { parseArgs } from 'node:util';
import { exportEnv, root } from './tools.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { port: { type: 'string', default: '8081' } },
});
const { CI: _, ...env } = exportEnv(positionals[0] === 'enterprise' ? 'enterprise' : 'lumo');
const bundler = spawn('npx', ['expo', 'start', '--no-dev', '--port', values.port], {
  cwd: root,
  env: { ...process.env, ...env, EXPO_NO_TYPESCRIPT_SETUP: '1', EXPO_UNSTABLE_HEADLESS: '1' },
  stdio: ['ignore', 'inherit', 'inherit'],
});
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => bundler.kill(signal));
bundler.on('exit', (code) => process.exit(code ?? 0));
