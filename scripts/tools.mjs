// Functions that the commands share. They use Node alone, because they run before any package is installed.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

export const seconds = (since) => `${((Date.now() - since) / 1000).toFixed(1)} s`;

/**
 * Runs a command. Returns its output, or adds it to the error if the command fails. With `show`, it goes to the terminal instead.
 */
export const run = (command, args, { env = {}, show = false, cwd = root } = {}) =>
  new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      cwd,
      env: { ...process.env, ...env },
      stdio: show ? 'inherit' : ['ignore', 'pipe', 'pipe'],
      shell: process.platform === 'win32',
    });
    const output = [];
    child.stdout?.on('data', (data) => output.push(data));
    child.stderr?.on('data', (data) => output.push(data));
    child.on('error', reject);
    child.on('close', (code) => {
      const text = Buffer.concat(output).toString();
      if (code === 0) resolve(text);
      else
        reject(Object.assign(new Error(`${command} ${args.join(' ')} ended with ${code}`), { output: text }));
    });
  });

/** Runs a step and prints how long it took. */
export const step = async (name, work) => {
  const start = Date.now();
  try {
    const result = await work();
    console.log(`  ok    ${name} (${seconds(start)})`);
    return result;
  } catch (error) {
    console.log(`  FAIL  ${name} (${seconds(start)})`);
    throw Object.assign(error, { step: name });
  }
};

const hashOf = (...texts) => createHash('sha256').update(texts.join('\n')).digest('hex').slice(0, 16);

/** Installs the packages if they are missing, or if the lock file has changed since the last installation. */
export const install = async () => {
  const lock = hashOf(readFileSync(join(root, 'package-lock.json'), 'utf8'));
  const stamp = join(root, 'node_modules', '.installed');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing packages (once, about a minute) ...');
  await run('npm', ['ci'], { show: true });
  writeFileSync(stamp, lock);
};

export const filesBelow = (folder) =>
  readdirSync(join(root, folder), { withFileTypes: true }).flatMap((entry) => {
    const path = `${folder}/${entry.name}`;
    if (entry.isDirectory()) return filesBelow(path);
    // Leaves out tests, and the barcode reader in `public` (.wasm): it belongs to a package, so the lock file has its version.
    return /\.test\.tsx?$|\.wasm$/.test(entry.name) ? [] : [path];
  });

/** Everything that goes into a bundle, as one short text that changes when any of it does. */
export const sourceStamp = (...others) =>
  hashOf(
    ...[
      ...filesBelow('app'),
      ...filesBelow('libs'),
      ...filesBelow('public'),
      'package-lock.json',
      'tsconfig.json',
      'app.config.js',
      'babel.config.js',
      'metro.config.js',
      ...others,
    ].map((path) => {
      const { size, mtimeMs } = statSync(join(root, path));
      return `${path} ${size} ${mtimeMs}`;
    }),
    // Settings and keys that are written into the bundle.
    ...Object.keys(process.env)
      .filter((name) => name.startsWith('EXPO_PUBLIC_'))
      .sort()
      .map((name) => `${name}=${process.env[name]}`),
  );

export const exportEnv = (flavour, channel = 'production') => ({
  EXPO_PUBLIC_FLAVOUR: flavour,
  EXPO_PUBLIC_CHANNEL: channel,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  CI: '1',
});

let freeTurns = 2;
const waiting = [];

/** Each build keeps several processors and some 2 GB busy, so only two run at a time. */
const inTurn = async (work) => {
  if (freeTurns > 0) freeTurns -= 1;
  else await new Promise((start) => waiting.push(start));
  try {
    return await work();
  } finally {
    const next = waiting.shift();
    if (next) next();
    else freeTurns += 1;
  }
};

/** Bundles the app for these platforms into a folder of dist. More flags of the bundler may follow. */
export const exportApp = (platforms, folder, env, flags = []) =>
  inTurn(() =>
    run(
      'npx',
      [
        ...['expo', 'export', '--output-dir', `dist/${folder}`],
        ...['--max-workers', String(Math.max(1, Math.floor(availableParallelism() / 2) - 1))],
        ...platforms.flatMap((platform) => ['--platform', platform]),
        ...flags,
      ],
      { env },
    ),
  );

/** Builds the web app of a flavour and channel, unless the last build is still up to date. Returns its folder. */
export const buildWeb = async (flavour, channel = 'production') => {
  const name = channel === 'production' ? `web-${flavour}` : `web-${flavour}-${channel}`;
  const folder = join(root, 'dist', name);
  const stamp = join(root, 'dist', `${name}.stamp`);
  const now = sourceStamp();
  if (existsSync(join(folder, 'index.html')) && existsSync(stamp) && readFileSync(stamp, 'utf8') === now)
    return folder;
  mkdirSync(join(root, 'dist'), { recursive: true });
  // The local cloud also serves the guests' landing pages, the reports of blocked requests and the speed test.
  const local = {
    EXPO_PUBLIC_GUEST_PAGES_URL: '/guests',
    EXPO_PUBLIC_REPORTS_URL: '/skeldra',
    EXPO_PUBLIC_LOCATE_URL: '/measurement',
  };
  const env = { ...local, ...exportEnv(flavour, channel) };
  await exportApp(['web'], name, env);
  writeFileSync(stamp, now);
  return folder;
};

const browserNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const macBrowser = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

export const findBrowser = () => {
  if (process.env.BROWSER_PATH) return process.env.BROWSER_PATH;
  const folders = (process.env.PATH ?? '').split(delimiter);
  const found = browserNames.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);
  return found ?? (existsSync(macBrowser) ? macBrowser : undefined);
};

/** Finds a browser, or installs Debian's Chromium if this user is allowed to. */
export const needBrowser = () => {
  const found = findBrowser();
  if (found) return found;
  if (process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0) {
    console.log('Installing Chromium for the journeys ...');
    spawnSync('apt-get', ['update'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', 'chromium'], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  }
  const installed = findBrowser();
  if (!installed)
    throw new Error('The journeys need Chromium or Chrome: install one, or set BROWSER_PATH to it.');
  return installed;
};
