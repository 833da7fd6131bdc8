import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FullScreenContainerView } from './containers';
import { LoadingSpinner } from './LoadingSpinner';
import type { Editor } from './useEditor';

interface EditorScreenProps {
  editor: Pick<Editor<object>, 'isPending'>;
  children?: ReactNode;
}

/** The root of an older screen that edits settings. It scrolls, and a spinner covers it while the settings are read or saved. */
export const EditorScreen = ({ editor, children }: EditorScreenProps) => (
  <View style={styles.fill}>
    <FullScreenContainerView withScroll>{children}</FullScreenContainerView>
    <LoadingSpinner visible={editor.isPending} />
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
