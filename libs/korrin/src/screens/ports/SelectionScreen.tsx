/*
 * Shows a list of options with one of them selected, under an optional description. `useSelection`
 * turns the params into one object with the current value and the `select` callback, and the same
 * object drives the editor header, so list and header work on the same choice. The adapter pairs
 * this screen with its counterpart from `./newer`, and callers get the pair rather than either
 * screen alone.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { KvoText } from '@korrin/components/KvoText';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { SPACING } from '@korrin/domain/constants';
import { StyleSheet } from 'react-native';
import { SelectionScreen as NewerSelectionScreen } from './newer/SelectionScreen';
import { type SelectionParams, useSelection } from './useSelection';

/** Lets the user choose one of several options, and hands the choice back. */
const SelectionScreen = (params: SelectionParams) => {
  const selection = useSelection(params);
  useEditorHeader(selection);
  const { description, options } = params;
  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      {description ? <KvoText textStyle="smallSecondary">{description}</KvoText> : null}
      <RadioSelectionList options={options} selectedValue={selection.value} onSelect={selection.select} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ content: { padding: SPACING.default } });

export const QuellonizedSelectionScreen = withQuellonReplacementAdapter(
  SelectionScreen,
  NewerSelectionScreen,
);

export default QuellonizedSelectionScreen;
