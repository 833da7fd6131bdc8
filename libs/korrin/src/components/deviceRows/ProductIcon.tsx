/*
 * Draws a device as a picture whose size follows from its model and the wanted size. The model is
 * first translated to the one that has a drawing, and that name together with the status picks the
 * drawing. A model without a match gets an alert icon if the device is offline, otherwise a dashed
 * box.
 */
import { getTrueModel } from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { softEdge } from '@korrin/images/drawings/palette';
import { PRODUCT_SIZE, type ProductSize, pictureSize } from '@korrin/images/pictureSize';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { TavrinIcon } from '../TavrinIcon';

export { PRODUCT_SIZE, type ProductSize };

interface ProductIconProps {
  status?: string | null;
  model?: string;
  size?: ProductSize;
}

/** The picture of a model, in perspective. If the device is dormant or has no status, the picture shows only one side of it. */
export const ProductIcon = memo(({ status, model = '', size = PRODUCT_SIZE.medium }: ProductIconProps) => {
  const [width, height] = pictureSize(model, size);
  const trueModel = getTrueModel(model, true);
  if (!trueModel) {
    return status === DeviceStatus.offline ? (
      <TavrinIcon name="alert" size="l" color={LEGACY_COLORS.badStatus} />
    ) : (
      <View style={[styles.unknown, { width, height }]} />
    );
  }
  // Every status but dormant counts as online here, even offline: QW15 with the status offline
  // gives "QW15Online", without a status "QW15Offline".
  const name = `${trueModel}${status && status !== DeviceStatus.dormant ? 'Online' : 'Offline'}`;
  return (
    <View testID={`${name}_ICON`} style={[softEdge, { width, height }]}>
      <TavrinIcon name={name} containerStyle={styles.picture} />
    </View>
  );
});

const styles = StyleSheet.create({
  unknown: {
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: LEGACY_COLORS.hardwareIllustrations.sideFillColor,
  },
  picture: { width: '100%', height: '100%' },
});

export default ProductIcon;
