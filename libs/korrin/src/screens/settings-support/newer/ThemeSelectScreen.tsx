/*
 * Lets the user pick a theme, look at a sample of it and save it. A choice goes into local state
 * first: the radio list sets it and the preview is drawn with it, while the store gets it only
 * through `save`. Whether the choice differs from the stored theme decides both if the save button
 * can be pressed and if leaving raises the question about unsaved changes.
 */
import { useScreenNavigation } from '@korrin/components/navigation';
import { useExitQuestion } from '@korrin/components/useExitQuestion';
import { useQuellonTheme } from '@korrin/design/adapter';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { Heading, Text } from '@korrin/design/Text';
import { ThemeProvider } from '@korrin/design/theme';
import { showSaveWarning } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getUserTheme } from '@korrin/store/selectors/preferences';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { themeOptions } from '../themeOptions';

const t = makeTranslator({ scope: 'THEME_SELECT' });

/**
 * `as const` keeps the texts as literal types, so the key built from them below is one of four
 * known keys and not just any string.
 */
const statuses = [
  { status: 'positive', text: 'POSITIVE' },
  { status: 'warning', text: 'WARNING' },
  { status: 'neutral', text: 'NEUTRAL' },
  { status: 'negative', text: 'NEGATIVE' },
] as const;

/**
 * The heading and description stand outside the inner `ThemeProvider` and keep the app's own
 * theme. Only the bordered sample takes on the theme that is being tried.
 */
const ThemePreview = ({ theme }: { theme: string }) => {
  const previewed = useQuellonTheme(theme);
  return (
    <Box gap="xs">
      <Heading>{t('SAMPLE.HEADER.TITLE')}</Heading>
      <Text size="p2" color="light">
        {t('SAMPLE.HEADER.DESCRIPTION')}
      </Text>
      <ThemeProvider theme={previewed}>
        <Box
          padding="md"
          backgroundColor="default.bg.base"
          borderWidth="light"
          borderColor="default.border.base"
          borderRadius="md"
        >
          <Box
            flexDirection="row"
            justifyContent="space-between"
            padding="md"
            gap="sm"
            backgroundColor="default.bg.weak.base"
          >
            <Box flex={1}>
              <Heading>{t('SAMPLE.ROW.TITLE')}</Heading>
              <Text size="p2" color="light">
                {t('SAMPLE.ROW.DESCRIPTION')}
              </Text>
            </Box>
            <Box gap="xs">
              {statuses.map(({ status, text }) => (
                <Box key={status} flexDirection="row" alignItems="center" gap="xs">
                  <Status status={status} />
                  <Text size="p2">{t(`SAMPLE.ROW.${text}`)}</Text>
                </Box>
              ))}
            </Box>
          </Box>
        </Box>
      </ThemeProvider>
    </Box>
  );
};

const ThemeSelectScreen = () => {
  const navigation = useScreenNavigation();
  const { setTheme } = useActions();
  const stored = useAppSelector(getUserTheme);
  // The stored theme is only the starting value. If it changes later, the selection stays, but
  // `isChanged` is worked out anew. After a save it turns false once the store holds the
  // selection.
  const [selected, select] = useState(stored);
  const isChanged = selected !== stored;

  const save = () => setTheme(selected);
  // Don't ask when the user signs out or changes the site: in browsers, saving reloads the page, which would prevent that.
  useExitQuestion(isChanged, (leave) => showSaveWarning(save, leave), false);
  // The header is not set again for every selection. With A stored, going from B to C leaves
  // `isChanged` true, so the effect below doesn't run. A plain `save` in the button would still
  // hold B, whereas the effect event calls the latest one and saves C.
  const onSave = useEffectEvent(save);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <Button.Nav text={I18n.t('CANCEL')} onPress={() => navigation.goBack()} />,
      headerRight: () => <Button.Nav text={I18n.t('SAVE')} disabled={!isChanged} onPress={() => onSave()} />,
    });
  }, [navigation, isChanged]);

  return (
    <Screen addDefaultPadding>
      <Heading>{t('HEADER.TITLE')}</Heading>
      <List>
        {themeOptions().map(({ value, label, sublabel }) => (
          <List.RadioItem<string>
            key={value}
            title={label}
            description={sublabel}
            radioValue={value}
            checkedRadioValue={selected}
            onRadioValueChange={select}
          />
        ))}
      </List>
      <ThemePreview theme={selected} />
    </Screen>
  );
};

export default ThemeSelectScreen;
