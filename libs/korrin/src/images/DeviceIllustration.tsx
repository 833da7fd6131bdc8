/*
 * Shows the drawing of a device model from the chosen side, or a dashed box where the model has
 * none. Several models share a drawing, such as QW15 and QW17. Both outcomes take their width and
 * height from `pictureSize`, so a missing drawing doesn't change how the size is found.
 */
import { getColorFromTokenName, useTheme } from '@korrin/design/theme';
import { View } from 'react-native';
import { qh1158, qh11524, qh11548, qw15, qw65, qz25, qz55 } from './drawings';
import type { DevicePictures } from './drawings/drawDevice';
import { softEdge } from './drawings/palette';
import { type ProductSize, pictureSize } from './pictureSize';

export { OUTDOOR_APS as outdoorAps } from '@korrin/domain/modelLists';
export { PRODUCT_SIZE } from './pictureSize';

/** The keys are model names as the cloud writes them. */
export const DeviceIllustrationSVGsByModel: Record<string, DevicePictures | undefined> = {
  QW15: qw15,
  QW17: qw15,
  QW65: qw65,
  QW67: qw65,
  'QH115-8P': qh1158,
  'QH115-24P': qh11524,
  'QH115-48P': qh11548,
  QZ25: qz25,
  QZ55: qz55,
};

export interface DeviceIllustrationProps {
  /**
   * Must equal a key of the table exactly, including case, to get a drawing.
   */
  model: string;
  size: ProductSize;
  view?: 'perspective' | 'profile';
}

export const DeviceIllustration = ({ model, size, view = 'perspective' }: DeviceIllustrationProps) => {
  const theme = useTheme();
  // A plain index would also find inherited members, so a model named "constructor" would yield a
  // function instead of undefined.
  const pictures = Object.hasOwn(DeviceIllustrationSVGsByModel, model)
    ? DeviceIllustrationSVGsByModel[model]
    : undefined;
  const picture = pictures?.[view];
  // Computed before the check for a picture, because the dashed box needs it too.
  const [width, height] = pictureSize(model, size);
  if (picture) {
    return <View style={[softEdge, { width, height }]}>{picture}</View>;
  }
  return (
    <View
      testID="UNKNOWN_MODEL_ICON"
      style={{
        width,
        height,
        borderStyle: 'dashed',
        borderWidth: theme.SizeContainBorderStrokeStrong,
        borderRadius: theme.SizeContainBorderRadiusSm,
        borderColor: getColorFromTokenName('dormant.border.base', theme),
      }}
    />
  );
};
