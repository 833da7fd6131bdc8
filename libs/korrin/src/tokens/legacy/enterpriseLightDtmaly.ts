/*
 * Builds the enterprise light theme for colour-blind users, with lightGreenDtmaly behind online
 * status.
 */
import { withBlueForGreen } from './colorBlind';
import enterpriseLight from './enterpriseLight';
import ENTERPRISE_PALETTE from './enterprisePalette';

export default withBlueForGreen(enterpriseLight, ENTERPRISE_PALETTE.lightGreenDtmaly);
