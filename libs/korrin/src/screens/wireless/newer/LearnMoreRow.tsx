/*
 * Shows a "learn more" row whose explanation and documentation button appear below it while it is
 * open. The topic selects the help text, and the open state lives in the row itself, so several
 * rows open independently.
 */
import { type Features, readContextHelp } from '@korrin/components/contextHelpTopics';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';

const t = makeTranslator({ scope: 'CONTEXT_HELP' });

/** A row that opens and closes an explanation. The surrounding list sets `last`. */
export const LearnMoreRow = ({ topic, last }: { topic: Features; last?: boolean }) => {
  const [isOpen, setIsOpen] = useState(false);
  // There may be no help for a topic, so the explanation is only rendered if `help` exists.
  const help = readContextHelp(topic);
  // Shared by the button and the row around it, so a tap on either has the same effect.
  const toggle = () => setIsOpen(!isOpen);
  return (
    <List.Item
      last={last}
      leftAccessory={
        <Button kind="tertiary" text={I18n.t('LEARN_MORE')} aria-expanded={isOpen} onPress={toggle} />
      }
      rightAccessory={<Icon name={isOpen ? 'CaretUp' : 'CaretDown'} size={22} />}
      hidePressable
      isSpokenFor
      onPress={toggle}
    >
      {isOpen && help && (
        <Box gap="2xs" alignItems="flex-start">
          <Text>{t(help.message)}</Text>
          <Button kind="tertiary" text={I18n.t('SETTINGS.FEATURE.DOCS.TITLE')} onPress={help.showDoc} />
        </Box>
      )}
    </List.Item>
  );
};
