import { useDebuggingTools } from '@korrin/components/debugging/context';
import { List } from '@korrin/design/List';
import { Toggle } from '@korrin/design/Toggle';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { ActionTypes } from '@korrin/store/actionTypes';
import { useAppDispatch } from '@korrin/store/hooks';

/** Switches back to the older layout, and turns on the tools of the app's developers. */
export const InternalAlphaFeatures = () => {
  const dispatch = useAppDispatch();
  const tools = useDebuggingTools();
  const chooseLayout = (quellonTheme: boolean) => {
    dispatch({ type: ActionTypes.USER_TOGGLED_QUELLON_ALPHA_FEATURE, payload: { quellonTheme } });
  };
  return (
    <List label="Internal Alpha Features">
      {/* The enterprise app has no other layout. */}
      {__TAVRIN_LUMO__ && (
        <List.Item
          title="Quellon Theme"
          rightAccessory={
            <Toggle
              // Always on, since this list is part of the newer layout.
              checked
              onValueChange={chooseLayout}
            />
          }
        />
      )}
      <List.Item
        title="Debugging Tools"
        rightAccessory={<Toggle checked={tools.enabled} onValueChange={tools.toggle} />}
      />
    </List>
  );
};
