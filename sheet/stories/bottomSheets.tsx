/*
 * Shows bottom sheets and toasts in the states that are worth a picture. Most stories go through
 * `Opened`, which owns the ref, draws a page behind the sheet and presents the sheet on mount, so
 * no press is needed before the picture. The toast and the inline sheet build their own screen
 * instead. Every story is `alone`, so each gets a page to itself and its overlay can't cover
 * another story.
 */
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { BottomSheet, type BottomSheetMethods, BottomSheetProvider } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { showToast } from '@korrin/design/toast';
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import type { Story } from '../story';

const timespans = ['2 hours', 'Day', 'Week', 'Month'];

/**
 * Takes its children as a function to hand them the ref. The sheet that receives this ref is the
 * one that opens by itself; any other sheet among the children stays closed until something
 * presents it.
 */
const Opened = ({ children }: { children: (ref: RefObject<BottomSheetMethods | null>) => ReactNode }) => {
  const sheet = useRef<BottomSheetMethods>(null);
  // Runs after the first mount, when the children have had the chance to fill the ref. If none of
  // them took it, the `?.` makes this do nothing.
  useEffect(() => sheet.current?.present(), []);
  return (
    <BottomSheetProvider>
      <Screen addDefaultPadding>
        <Button text="Open" onPress={() => sheet.current?.present()} />
        <Text>The page behind the sheet.</Text>
        {children(sheet)}
      </Screen>
    </BottomSheetProvider>
  );
};

/**
 * Keep `name` as a literal in single quotes with `alone` right behind it, because `shoot.mjs`
 * reads both from this text and not from the array.
 */
const stories: Story[] = [
  {
    name: 'sheet as high as its content',
    alone: true,
    // The only snap point is the content's height, so `index={0}` opens the sheet there. Cancel,
    // Done and Save all just dismiss it.
    draw: () => (
      <Opened>
        {(sheet) => (
          <BottomSheet.Modal ref={sheet} snapPoints={['CONTENT_HEIGHT']} index={0}>
            <BottomSheet.Header
              title="Password"
              onCancelPress={() => sheet.current?.dismiss()}
              resetLabel="Done"
              onResetPress={() => sheet.current?.dismiss()}
            />
            <BottomSheet.Content>
              <Box gap="sm">
                <Text size="p2">Guests type it when they join.</Text>
                <Button text="Save" onPress={() => sheet.current?.dismiss()} />
              </Box>
            </BottomSheet.Content>
          </BottomSheet.Modal>
        )}
      </Opened>
    ),
  },
  {
    name: 'sheet that edits a name',
    alone: true,
    draw: () => {
      // The name is held outside `Opened`, so a saved value outlives the sheet's closing and is
      // passed to `EditSheet` when it is shown again.
      const [name, setName] = useState('Bar access point');
      return (
        <Opened>
          {(sheet) => (
            <BottomSheet.Modal ref={sheet} snapPoints={['CONTENT_HEIGHT']} index={0}>
              <EditSheet
                title="Device"
                label="Name"
                value={name}
                hasDone
                emptyError="A device needs a name"
                onSave={async (typed) => {
                  // Typing `refused` makes the save reject, which is the way to see a failed save
                  // by hand. The throw comes before `setName`, so the old name is kept. Any other
                  // text is accepted.
                  if (typed === 'refused') throw new Error('That name is taken');
                  setName(typed);
                }}
                onClose={() => sheet.current?.dismiss()}
              >
                <Button text="Delete" kind="secondaryDestructive" />
              </EditSheet>
            </BottomSheet.Modal>
          )}
        </Opened>
      );
    },
  },
  {
    name: 'sheet whose owner goes',
    alone: true,
    // Has two sheets: the password sheet opens on mount, while the help sheet waits for its
    // button. Leave unmounts the help sheet's owner element, so pressing Help and then Leave shows
    // what happens when a sheet disappears while it is open.
    draw: () => {
      // A ref of its own is needed, because `Opened` presents whatever sits in the ref that it
      // hands out.
      const help = useRef<BottomSheetMethods>(null);
      // Nothing sets this back to true, so the help sheet returns only when the story is loaded
      // again.
      const [hasHelp, setHasHelp] = useState(true);
      return (
        <Opened>
          {(sheet) => (
            <>
              <Button text="Help" onPress={() => help.current?.present()} />
              <Button text="Leave" onPress={() => setHasHelp(false)} />
              {hasHelp && (
                <BottomSheet.Modal ref={help} snapPoints={['CONTENT_HEIGHT']} index={0}>
                  <BottomSheet.Header title="Help" />
                </BottomSheet.Modal>
              )}
              <BottomSheet.Modal ref={sheet} snapPoints={['CONTENT_HEIGHT']} index={0}>
                <BottomSheet.Header title="Password" />
              </BottomSheet.Modal>
            </>
          )}
        </Opened>
      );
    },
  },
  {
    name: 'sheet with a short list',
    alone: true,
    // Four rows show a list shorter than the screen, where the sheet should need no more than its
    // content's height.
    draw: () => (
      <Opened>
        {(sheet) => (
          <BottomSheet.Modal ref={sheet} snapPoints={['CONTENT_HEIGHT']} index={0}>
            <BottomSheet.FlashList
              data={timespans}
              getItemData={(title) => ({
                title,
                hidePressable: true,
                // Each row closes the sheet without storing a choice. The tick therefore stays on
                // Week, and the other rows get `false` as their accessory.
                onPress: () => sheet.current?.dismiss(),
                rightAccessory: title === 'Week' && <Icon name="Check" color="brandAccent.icon.active" />,
              })}
            />
          </BottomSheet.Modal>
        )}
      </Opened>
    ),
  },
  {
    name: 'sheet with a long list',
    alone: true,
    // The counterpart of the short list: `index + 1` makes the numbers 1 to 200, titled `Client 1`
    // to `Client 200`, far more than a screen can hold at once. The content height alone can't set
    // the sheet's size here.
    draw: () => (
      <Opened>
        {(sheet) => (
          <BottomSheet.Modal ref={sheet} snapPoints={['CONTENT_HEIGHT']} index={0}>
            <BottomSheet.Header title="Clients" onCancelPress={() => sheet.current?.dismiss()} />
            <BottomSheet.FlashList
              data={Array.from({ length: 200 }, (_, index) => index + 1)}
              getItemData={(number) => ({ title: `Client ${number}`, onPress: () => {} })}
            />
          </BottomSheet.Modal>
        )}
      </Opened>
    ),
  },
  {
    name: 'sheet at half height',
    alone: true,
    // Passes no snap points, so the height comes from the modal's own defaults. The four timespans
    // are joined four times to give 16 lines to scroll. As each text occurs four times, the index
    // has to be the key.
    draw: () => (
      <Opened>
        {(sheet) => (
          <BottomSheet.Modal ref={sheet}>
            <BottomSheet.Header title="Help" onCancelPress={() => sheet.current?.dismiss()} />
            <BottomSheet.ScrollView addDefaultPadding>
              {timespans.concat(timespans, timespans, timespans).map((text, index) => (
                <Text key={index} size="p1">
                  {text}
                </Text>
              ))}
            </BottomSheet.ScrollView>
          </BottomSheet.Modal>
        )}
      </Opened>
    ),
  },
  {
    name: 'toast',
    alone: true,
    draw: () => {
      // The toast is requested in an effect, after the mount, and appears at the top. The button
      // asks for one without a position, which shows the default place.
      useEffect(() => showToast('Copied to clipboard!', 'top'), []);
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <Button text="Save" onPress={() => showToast('Link speed settings updated!')} />
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
  {
    name: 'inline sheet',
    alone: true,
    // Uses `BottomSheet` itself and not its `Modal`, and does so without a `BottomSheetProvider`:
    // the sheet is an ordinary child of the screen. It can't use `Opened`, which brings that
    // provider, so it repeats the ref and the presenting effect. Its two snap points are shares of
    // the height, 30% and 60%.
    draw: () => {
      const sheet = useRef<BottomSheetMethods>(null);
      useEffect(() => sheet.current?.present(), []);
      return (
        <Screen.View addDefaultPadding>
          <Button text="Open" onPress={() => sheet.current?.present()} />
          <BottomSheet ref={sheet} snapPoints={['30%', '60%']}>
            <BottomSheet.Content>
              <Text size="p2">It lives in the screen.</Text>
            </BottomSheet.Content>
          </BottomSheet>
        </Screen.View>
      );
    },
  },
];

export default stories;
