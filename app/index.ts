// Importing `expo` first gives every runtime the standard URL types.
import 'expo';
import { loadLocale } from '@korrin/i18n/translator';
import { startApp } from './Root';

// Some modules translate texts as soon as they run. The bundler runs `Root` and its modules only when `startApp` is first used,
// so load the texts of the phone's or browser's language before that.
const texts = loadLocale();
if (texts) texts.catch(() => {}).then(() => startApp());
else startApp();
