/*
 * Importing this module hands the parser to `splitDomain`, which returns no parts until then.
 */
import { parse } from 'tldts';
import { bringPublicSuffixes } from './publicSuffix';

bringPublicSuffixes(parse);
