/*
 * Tests the browser modules of this folder under Node. One test per `.web.` file compares its
 * exports with those of its phone module. The others import a module and run it against stubbed
 * globals, Node's own crypto or an unzipper. Where globals are stubbed, the import comes after the
 * stubs, so that code that runs on import sees them too, and the stubs are removed at the end
 * because later tests share the same globals.
 */
import { createDecipheriv, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { transformSync } from 'esbuild';
import { unzipSync } from 'fflate';
import { expect, it, vi } from 'vitest';

const folder = new URL('.', import.meta.url);
const sources = readdirSync(folder).filter((name) => /\.tsx?$/.test(name) && !name.includes('.test.'));

/** The names that a module exports at runtime, so without types. */
const exportsOf = (file: string): string[] => {
  // Only the `tsx` loader accepts JSX.
  const loader = file.endsWith('x') ? 'tsx' : 'ts';
  const { code } = transformSync(readFileSync(new URL(file, folder), 'utf8'), { loader });
  // Reads export lists as well as exported declarations. From `export { a as b, c }` come `b` and
  // `c`, because everything up to ` as ` is cut off. The result is sorted, so the order of the
  // exports doesn't matter.
  return [...code.matchAll(/^export \{([^}]*)\}/gm)]
    .flatMap(([, names = '']) => names.split(','))
    .map((name) => name.trim().replace(/^.* as /, ''))
    .concat([...code.matchAll(/^export (?:const|function) (\w+)/gm)].map(([, name = '']) => name))
    .filter(Boolean)
    .sort();
};

const browserFiles = sources.filter((name) => name.includes('.web.'));

// `window.web.ts` is compared with `window.ts`. The extension is kept, so a `.web.tsx` file needs
// a `.tsx` counterpart; without one, reading it throws and the test fails.
it.each(browserFiles)('%s has the names of its phone module', (file) => {
  expect(exportsOf(file)).toEqual(exportsOf(file.replace('.web.', '.')));
});

it('sealed texts open again, and changed ones do not', async () => {
  const { openText, sealText, secureStore } = await import('./secureStore.web.ts');
  // Seven characters, ten bytes in UTF-8, repeated to 140,000 characters and 200,000 bytes. This
  // covers long input and characters outside ASCII.
  const text = 'Café ☕ '.repeat(20_000);
  const sealed = await sealText(text);
  if (!sealed) throw new Error('Not sealed');
  // Sealing the same text twice must give different results.
  expect(sealed).not.toBe(await sealText(text));
  expect(await openText(sealed)).toBe(text);
  // The first character becomes `A`, or `B` if it was `A` already, so the changed text is sure to
  // differ from the sealed one.
  expect(await openText(`${sealed.startsWith('A') ? 'B' : 'A'}${sealed.slice(1)}`)).toBeNull();
  expect(await openText('not sealed')).toBeNull();
  await expect(secureStore.write('a', 'b')).rejects.toThrow('not available');
});

it('storage outlives a browser that blocks it', async () => {
  // Reading throws as well as writing, so a value can come back only from the module's own memory.
  const blocked = () => {
    throw new Error('denied');
  };
  vi.stubGlobal('window', { localStorage: { getItem: blocked, setItem: blocked, removeItem: blocked } });
  const { storage } = await import('./storage.web.ts');
  // `set` puts 'true' into memory before it tries the page's storage. The failed write skips the
  // step that would clear it from memory, so both getters still find it.
  storage.set('on', true);
  expect([storage.getBoolean('on'), storage.getString('on')]).toEqual([true, 'true']);
  storage.delete('on');
  expect(storage.getBoolean('on')).toBeUndefined();
  vi.unstubAllGlobals();
});

it('only links that a browser may open are opened, without a way back', async () => {
  const open = vi.fn();
  vi.stubGlobal('window', { open, location: { href: 'https://app.example.com/' } });
  const { canOpenURL, openURL } = await import('./links.web.ts');
  // More than web pages may be opened: a link for an authenticator app passes too.
  expect(await canOpenURL('otpauth://totp/ann?secret=x')).toBe(true);
  await expect(openURL('javascript:alert(1)')).rejects.toThrow();
  expect(open).not.toHaveBeenCalled();
  await openURL('https://docs.example.com/');
  // `noopener` keeps the new page from reaching this one through `window.opener`.
  expect(open).toHaveBeenCalledWith('https://docs.example.com/', '_blank', 'noopener,noreferrer');
  vi.unstubAllGlobals();
});

it('a sign-in leaves for web pages only, and its tab alone is expected back, once', async () => {
  const assign = vi.fn();
  const kept = new Map<string, string>();
  vi.stubGlobal('window', { location: { assign } });
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    removeItem: (key: string) => kept.delete(key),
  });
  const { claimAuthReturn, openAuthSession } = await import('./inAppBrowser.web.ts');
  for (const url of ['javascript:alert(1)', ' javascript:alert(1)//https://x', 'data:text/html,x', ''])
    await expect(openAuthSession(url, '')).rejects.toThrow();
  // A refused URL must neither leave the page nor mark the tab as waiting for a return.
  expect([assign.mock.calls, claimAuthReturn()]).toEqual([[], false]);
  // Not awaited, so the page change and the mark in `sessionStorage` must both have happened by
  // the time the call returns.
  void openAuthSession('https://idp.example.com/', '');
  expect(assign).toHaveBeenCalledWith('https://idp.example.com/');
  // The first claim uses up the mark.
  expect([claimAuthReturn(), claimAuthReturn()]).toEqual([true, false]);
  vi.unstubAllGlobals();
});

it('encrypts so that the private key opens it', async () => {
  const { encryptAesGcm, encryptRsaOaep, randomBytes } = await import('./random.web.ts');
  const { publicKey, privateKey } = generateKeyPairSync('rsa', {
    modulusLength: 2048,
    publicKeyEncoding: { type: 'spki', format: 'pem' },
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
  });
  // AES-256 needs a key of 32 bytes; 12 bytes is the usual length of an IV for GCM.
  const key = randomBytes(32);
  const iv = randomBytes(12);
  const { cipher, tag } = await encryptAesGcm(key, iv, new TextEncoder().encode('diagnostics'));
  const wrapped = await encryptRsaOaep(publicKey, key);

  // Node must use the same OAEP hash as the browser module, or the key can't be unwrapped.
  const opened = privateDecrypt({ key: privateKey, oaepHash: 'sha1' }, wrapped);
  // With the tag set, `final` throws if the cipher text, key or IV doesn't match.
  const decipher = createDecipheriv('aes-256-gcm', opened, iv).setAuthTag(tag);
  expect(`${decipher.update(cipher, undefined, 'utf8')}${decipher.final('utf8')}`).toBe('diagnostics');
});

it('zips texts under their names', async () => {
  const { zip } = await import('./zip');
  const archive = unzipSync(Buffer.from(await zip({ 'org_id.txt': '7', 'a.json': '[]' }), 'base64'));
  expect(Object.keys(archive)).toEqual(['org_id.txt', 'a.json']);
  expect(new TextDecoder().decode(archive['org_id.txt'])).toBe('7');
});

it('the clipboard is looked at only with a permission that is there already', async () => {
  const { hasNumber } = await import('./clipboard.web.ts');
  // Returns the answer together with the number of clipboard reads, so a test can also tell that
  // nothing was read.
  const look = (state: string, text: string) => {
    const readText = vi.fn(async () => text);
    vi.stubGlobal('navigator', { permissions: { query: async () => ({ state }) }, clipboard: { readText } });
    return hasNumber().then((answer) => [answer, readText.mock.calls.length]);
  };
  expect(await look('granted', ' 123 456\n')).toEqual([true, 1]);
  expect(await look('granted', '12 Main Street')).toEqual([false, 1]);
  // The text would count as a number, but the browser would still have to ask the user, so the
  // answer is false without a read.
  expect(await look('prompt', '123456')).toEqual([false, 0]);
  vi.unstubAllGlobals();
});
