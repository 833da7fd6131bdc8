// Makes the native projects for Android and iOS in a temporary folder. This checks that everything that the app's configuration
// names exists.
import { copyFileSync, mkdtempSync, readdirSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { exportEnv, root, run } from './tools.mjs';

const own = ['.git', 'android', 'dist', 'ios', 'package.json'];

export const makePhoneProjects = async (flavour) => {
  const folder = mkdtempSync(join(tmpdir(), 'phone-projects-'));
  try {
    for (const name of readdirSync(root)) {
      if (!own.includes(name)) symlinkSync(join(root, name), join(folder, name));
    }
    copyFileSync(join(root, 'package.json'), join(folder, 'package.json'));
    const output = await run('npx', ['expo', 'prebuild', '--no-install'], {
      cwd: folder,
      env: exportEnv(flavour),
    });
    // Expo only warns when it can't apply a setting. Here, every warning is a failure.
    const warnings = output.match(/^» .+/gm);
    if (warnings) throw Object.assign(new Error(warnings.join('\n')), { output });
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
};
