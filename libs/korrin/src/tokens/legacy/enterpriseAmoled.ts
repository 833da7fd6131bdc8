/*
 * Derives the enterprise true-black theme by passing enterpriseDark through withTrueBlack.
 */
import enterpriseDark from './enterpriseDark';
import { withTrueBlack } from './trueBlack';

export default withTrueBlack(enterpriseDark);
