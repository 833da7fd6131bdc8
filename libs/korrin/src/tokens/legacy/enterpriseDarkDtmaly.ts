/*
 * Builds the enterprise dark theme for colour-blind users, with lightGreenContastDtmaly behind
 * online status.
 */
import { withBlueForGreen } from './colorBlind';
import enterpriseDark from './enterpriseDark';
import ENTERPRISE_PALETTE from './enterprisePalette';

export default withBlueForGreen(enterpriseDark, ENTERPRISE_PALETTE.lightGreenContastDtmaly);
