/*
 * Shows a description and a list of radio rows, all taken from the screen's parameters.
 * `useSelection` holds the current value: pressing a row calls its `select`, and the same object
 * goes to `useEditorHeader`, which connects the choice with the header.
 */
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { type SelectionParams, useSelection } from '../useSelection';

/** Lets the user choose one of several options, and hands the choice back. */
export const SelectionScreen = (params: SelectionParams) => {
  const navigation = useNavigation();
  const selection = useSelection(params);
  useEditorHeader(selection);
  // A layout effect runs before the screen is painted, so the close button is there from the first
  // frame. The button just goes back and doesn't touch the selection.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <Button.Nav text={I18n.t('CLOSE')} onPress={() => navigation.goBack()} />,
    });
  }, [navigation]);
  // An empty description draws no text. Option values must differ from each other, because each
  // one is both the React key and the value that marks its row as checked.
  const { description, options } = params;
  return (
    <Screen addDefaultPadding>
      {description ? <Text size="p2">{description}</Text> : null}
      <List>
        {options.map(({ label, sublabel, value }) => (
          <List.RadioItem
            key={value}
            title={label}
            description={sublabel}
            radioValue={value}
            checkedRadioValue={selection.value}
            onRadioValueChange={selection.select}
            accessibilityHint={`${value} has been selected`}
          />
        ))}
      </List>
    </Screen>
  );
};

export default SelectionScreen;
