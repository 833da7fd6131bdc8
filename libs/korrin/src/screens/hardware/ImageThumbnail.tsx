/*
 * Draws a picture at the size given in its source, with a spinner over it until loading ends and a
 * delete button at its corner afterwards.
 */
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

interface ImageThumbnailProps {
  source: { uri: string; width: number; height: number };
  show?: boolean;
  /** Called when the user removes the picture. */
  onClose: () => void;
}

/** A small picture with a button that removes it. */
export const ImageThumbnail = ({ source, show = false, onClose }: ImageThumbnailProps) => {
  // Cleared by onLoadEnd, which fires after a failure too, so a picture that can't be loaded can
  // still be removed.
  const [isLoading, setIsLoading] = useState(true);
  // Stands after the hook, because hooks must run in the same order whether or not the picture is
  // shown.
  if (!show) return null;
  const { width, height } = source;
  return (
    <View style={styles.box}>
      <View style={{ width, height }}>
        <Image
          source={source}
          resizeMode="contain"
          style={{ width, height }}
          onLoadEnd={() => setIsLoading(false)}
        />
        <LoadingSpinner visible={isLoading} />
      </View>
      {!isLoading && (
        <View style={styles.close}>
          <TavrinIcon name="exit-circle" size="s" onPress={onClose} accessibilityLabel={I18n.t('DELETE')} />
        </View>
      )}
    </View>
  );
};

/**
 * The negative offsets push the button out past the top left corner, so it covers less of the
 * picture.
 */
const styles = StyleSheet.create({
  box: { alignSelf: 'flex-start' },
  close: { position: 'absolute', top: -SPACING.small, left: -SPACING.small },
});

export default ImageThumbnail;
