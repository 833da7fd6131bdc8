/*
 * Draws the alerts and action sheets of the web build as modal cards, and registers them as roots
 * of their own that are rendered by name. Both put their buttons into one shared frame, which
 * handles the backdrop, the focus, the labels for screen readers and Escape. The buttons close the
 * dialog first and run their callback afterwards. Since the roots have no providers above them,
 * colours are read from the store at render time. The registration has to run before the first
 * dialog is shown.
 */
import { useQuellonTheme } from '@korrin/design/adapter';
import { coverSheets } from '@korrin/design/BottomSheet/closeRequests';
import { takeFocus } from '@korrin/design/windowFocus';
import { ALERT_BUTTONS, type AlertOptions, removeWebAlertComponent } from '@korrin/domain/dialogs';
import { setPageDialogRoots } from '@korrin/platform/nativeDialogs';
import { currentTheme } from '@korrin/store/selectors/preferences';
import { store } from '@korrin/store/store';
import { type ReactNode, useEffect, useId, useRef } from 'react';
import { AppRegistry, Modal, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

/** The dialogs are rendered outside the app's component tree, so they can't get the theme from its providers. */
const usePageColors = () => useQuellonTheme(currentTheme(store.getState())).color;

/**
 * `null` means the same as a callback that was left out: the dialog just closes.
 */
type Callback = (() => unknown) | null;

/** Closes the dialog before the callback, which may open the next dialog in the same place. */
const closeAnd = (callback?: Callback) => (): void => {
  removeWebAlertComponent();
  callback?.();
};

interface DialogProps {
  title?: string;
  message?: string;
  role: 'alertdialog' | 'dialog';
  /**
   * Called when the modal asks to be closed, which in a browser happens on Escape. The dialog
   * doesn't close by itself, so this callback has to do it.
   */
  onEscape?: () => void;
  /**
   * If it's left out, as for alerts, a press beside the card does nothing.
   */
  onBackdropPress?: () => void;
  children: ReactNode;
}

const Dialog = ({ title, message, role, onEscape, onBackdropPress, children }: DialogProps) => {
  const color = usePageColors();
  // Prefix that links the card to its title and message. If one of these texts is missing or
  // empty, its element isn't rendered, and the matching `aria` attribute is left out too, so that
  // it never points to nothing.
  const id = useId();
  const card = useRef<View>(null);
  // The function itself is the effect: it runs once when the dialog mounts, and if it returns a
  // function, that one runs when the dialog goes.
  useEffect(coverSheets, []);
  // Effects run after the card has been mounted, so the ref is filled by then. The focus ends up
  // on the first button, which makes the order of the children matter: an alert puts its main
  // button first.
  useEffect(() => takeFocus(card.current), []);
  return (
    <Modal transparent visible animationType="none" onRequestClose={onEscape}>
      <View style={styles.backdrop}>
        {onBackdropPress && (
          // A `Pressable` would take the focus from the choices. A listener for the release of the mouse would close the dialog
          // at the second half of the double click that has opened it.
          <View style={StyleSheet.absoluteFill} {...{ onClick: onBackdropPress }} />
        )}
        <View
          ref={card}
          role={role}
          aria-modal
          aria-labelledby={title ? `${id}-title` : undefined}
          aria-describedby={message ? `${id}-message` : undefined}
          style={[
            styles.card,
            { backgroundColor: color.default.bg.weak.base, borderColor: color.default.border.base },
          ]}
        >
          <ScrollView contentContainerStyle={styles.content}>
            {title ? (
              <Text
                id={`${id}-title`}
                role="heading"
                aria-level={2}
                style={[styles.title, { color: color.default.text.strong.base }]}
              >
                {title}
              </Text>
            ) : null}
            {message ? (
              <Text id={`${id}-message`} style={[styles.message, { color: color.default.text.medium.base }]}>
                {message}
              </Text>
            ) : null}
            <View style={[styles.choices, Boolean(title || message) && styles.belowText]}>{children}</View>
          </ScrollView>
        </View>
      </View>
    </Modal>
  );
};

interface ChoiceProps {
  text: string;
  onPress: () => void;
  /**
   * Decides the colours for the fill, the hovered or pressed state and the text. Only `main` goes
   * without a visible border.
   */
  kind?: 'main' | 'other' | 'destructive';
  /**
   * Replaces the text colour of the kind, while fill and border stay as they are.
   */
  textColor?: string;
}

const Choice = ({ text, onPress, kind = 'other', textColor }: ChoiceProps) => {
  const color = usePageColors();
  // Builds the colours of the three kinds from the current theme and picks one of them.
  const look = {
    main: { fill: color.interact.bg.base, hover: color.interact.bg.hover, text: color.interact.textIn.base },
    other: {
      fill: color.interact.bg.weak.base,
      hover: color.interact.bg.weak.hover,
      text: color.interact.text.base,
    },
    destructive: {
      fill: color.negative.bg.weak.base,
      hover: color.negative.bg.weak.hover,
      text: color.negative.text.base,
    },
  }[kind];
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={(state) => [
        styles.choice,
        {
          // Only browsers report that the mouse is over the button.
          backgroundColor: state.pressed || ('hovered' in state && state.hovered) ? look.hover : look.fill,
          borderColor: kind === 'main' ? 'transparent' : color.default.border.base,
        },
      ]}
    >
      <Text style={[styles.choiceText, { color: textColor ?? look.text }]}>{text}</Text>
    </Pressable>
  );
};

interface WebAlertProps extends AlertOptions {
  title?: string;
  message?: string;
  onPress?: Callback;
}

/** The alert of the web build. The main button has the focus, so that Enter presses it. */
export const WebAlert = ({
  title,
  message,
  onPress,
  positiveText,
  negativeText,
  neutralText,
  onNegativePress,
  isDestructive,
  isRatePrompt,
}: WebAlertProps) => {
  // The buttons and Escape share these two functions, so a press and the key have the same effect:
  // close first, then call back.
  const positive = closeAnd(onPress);
  const negative = closeAnd(onNegativePress);

  // Escape, pressed by habit, must not discard changes or sign the user out.
  const leave = (): void => {
    // The order of the checks matters. A neutral button comes first, so "Discard" with "Later"
    // closes without any callback. With no negative button, Escape counts as OK. With Cancel, or a
    // negative button that has no callback, it counts as that button. What remains, such as
    // "Discard" with a callback, matches no branch: the alert stays open until a button is
    // pressed.
    if (neutralText || isRatePrompt) removeWebAlertComponent();
    else if (!negativeText) positive();
    else if (negativeText === ALERT_BUTTONS.cancel || !onNegativePress) negative();
  };

  return (
    <Dialog role="alertdialog" title={title} message={message} onEscape={leave}>
      <Choice
        kind={isDestructive ? 'destructive' : 'main'}
        text={positiveText || ALERT_BUTTONS.ok}
        onPress={positive}
      />
      {negativeText ? <Choice text={negativeText} onPress={negative} /> : null}
      {neutralText ? <Choice text={neutralText} onPress={closeAnd()} /> : null}
    </Dialog>
  );
};

interface WebActionSheetProps {
  items: readonly string[];
  onPress: (index: number) => unknown;
  title?: string;
  message?: string;
  contentColor?: string;
  destructiveButtonIndex?: number;
}

/**
 * Reports a choice by its position in `items`: pressing "Two" in `['One', 'Two']` closes the sheet
 * and then calls `onPress(1)`. Cancel, Escape and a press beside the card close it without calling
 * `onPress`. The destructive item ignores `contentColor` and keeps the warning colour of its kind.
 */
export const WebActionSheet = ({
  items,
  onPress,
  title,
  message,
  contentColor,
  destructiveButtonIndex,
}: WebActionSheetProps) => (
  <Dialog role="dialog" title={title} message={message} onEscape={closeAnd()} onBackdropPress={closeAnd()}>
    {items.map((item, index) => (
      <Choice
        key={index}
        text={item}
        kind={index === destructiveButtonIndex ? 'destructive' : 'other'}
        textColor={index === destructiveButtonIndex ? undefined : contentColor}
        onPress={closeAnd(() => onPress(index))}
      />
    ))}
    <Choice text={ALERT_BUTTONS.cancel} onPress={closeAnd()} />
  </Dialog>
);

/** Makes the two dialogs known to the page; the web build calls this when it starts. */
export const registerWebDialogs = (): void => {
  // Both names are registered before the registry is handed over, so whoever receives it can
  // render either dialog at once. `registerComponent` takes a function that returns the component,
  // not the component itself.
  AppRegistry.registerComponent('WebAlert', () => WebAlert);
  AppRegistry.registerComponent('WebActionSheet', () => WebActionSheet);
  setPageDialogRoots(AppRegistry);
};

/**
 * The card can't grow beyond the backdrop's inner height, which leaves 24 points free at the
 * edges. A longer text scrolls inside the card, together with the buttons.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(10, 12, 20, 0.55)',
  },
  card: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0 16px 48px rgba(0, 0, 0, 0.28)',
  },
  content: { padding: 24 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '600', textAlign: 'center' },
  message: { marginTop: 8, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  choices: { gap: 8 },
  belowText: { marginTop: 24 },
  choice: {
    minHeight: 44,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 10,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  choiceText: { fontSize: 16, lineHeight: 22, fontWeight: '600', textAlign: 'center' },
});
