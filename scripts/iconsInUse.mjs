// Copies the glyphs that the app uses from the published icon fonts into small fonts for browsers: node scripts/iconsInUse.mjs
import { execFileSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import subsetFont from 'subset-font';

const root = fileURLToPath(new URL('..', import.meta.url));
const published = `${root}node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons`;
const fonts = {
  MaterialIcon: 'MaterialIcons',
  FontAwesomeIcon: 'FontAwesome',
  IonIcon: 'Ionicons',
  MaterialCommunityIcon: 'MaterialCommunityIcons',
};

// Every string that is also the name of a glyph counts as used. A few glyphs too many do no harm.
const sources = execFileSync('git', ['ls-files', '-co', '--exclude-standard', 'app', 'libs'], {
  cwd: root,
  encoding: 'utf8',
})
  .split('\n')
  .filter((path) => /(?<!\.test)\.tsx?$/.test(path) && !path.includes('/i18n/'));
const texts = new Set(
  sources.flatMap(
    (path) => readFileSync(root + path, 'utf8').match(/(?<=(['"]))[a-z][a-z0-9-]*(?=\1)/g) ?? [],
  ),
);

const glyphs = {};
for (const [library, font] of Object.entries(fonts)) {
  const all = JSON.parse(readFileSync(`${published}/glyphmaps/${font}.json`, 'utf8'));
  const inUse = Object.entries(all).filter(([name]) => texts.has(name));
  glyphs[library] = Object.fromEntries(inUse);
  const letters = inUse.map(([, code]) => String.fromCodePoint(code)).join('');
  const file = readFileSync(`${published}/Fonts/${font}.ttf`);
  const subset = await subsetFont(file, letters, { targetFormat: 'woff2' });
  writeFileSync(`${root}libs/korrin/src/images/fonts/${library}.woff2`, subset);
}

// The small text fonts lack the arrow of port forwarding rules and the dots of hidden passwords, so these get their own font.
const inter = readFileSync(`${root}node_modules/@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf`);
const signs = await subsetFont(inter, '→●', { targetFormat: 'woff2' });
writeFileSync(`${root}libs/korrin/src/platform/interSigns.woff2`, signs);

writeFileSync(`${root}libs/korrin/src/images/fonts/glyphsInUse.json`, `${JSON.stringify(glyphs, null, 2)}\n`);
