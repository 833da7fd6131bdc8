import { getTrueModel } from '@korrin/domain/deviceModels';
import { DeviceStatus } from '@korrin/domain/enums';
import { OUTDOOR_APS } from '@korrin/domain/modelLists';
import { softEdge } from '@korrin/images/drawings/palette';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { TavrinIcon } from '../TavrinIcon';

export const PRODUCT_SIZE = { small: 'small', medium: 'medium', large: 'large' } as const;
export type ProductSize = (typeof PRODUCT_SIZE)[keyof typeof PRODUCT_SIZE];

const BOXES = {
  small: { horizontal: [46, 46], vertical: [46, 46] },
  medium: { horizontal: [68, 68], vertical: [68, 68] },
  large: { horizontal: [120, 80], vertical: [120, 120] },
} as const;

interface ProductIconProps {
  status?: string | null;
  model?: string;
  size?: ProductSize;
}

/** The picture of a model, seen from the front while the device isn't there. */
export const ProductIcon = memo(({ status, model = '', size = PRODUCT_SIZE.medium }: ProductIconProps) => {
  const [width, height] = BOXES[size][OUTDOOR_APS.includes(model) ? 'vertical' : 'horizontal'];
  const trueModel = getTrueModel(model, true);
  if (!trueModel) {
    return status === DeviceStatus.offline ? (
      <TavrinIcon name="alert" size="l" color={LEGACY_COLORS.badStatus} />
    ) : (
      <View style={[styles.unknown, { width, height }]} />
    );
  }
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
