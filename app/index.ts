// Importing `expo` first gives every runtime the standard URL types.
import 'expo';
import { loadLocale } from '@korrin/i18n/translator';
import { startApp } from './Root';

// Some modules translate texts while they load, so none of them loads before the device's language is here.
const texts = loadLocale();
if (texts) texts.catch(() => {}).then(() => startApp());
else startApp();
