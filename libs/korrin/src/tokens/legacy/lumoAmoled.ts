/*
 * Derives the lumo true-black theme by passing lumoDark through withTrueBlack.
 */
import lumoDark from './lumoDark';
import { withTrueBlack } from './trueBlack';

export default withTrueBlack(lumoDark);
