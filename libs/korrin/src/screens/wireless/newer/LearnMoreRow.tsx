import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Text } from '@korrin/design/Text';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';

/** Opens and closes an explanation below it. `last` comes from the list around it. */
export const LearnMoreRow = ({ text = '', last }: { text?: string; last?: boolean }) => {
  const [isOpen, setIsOpen] = useState(false);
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
      {isOpen && <Text>{text}</Text>}
    </List.Item>
  );
};
