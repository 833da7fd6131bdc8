/*
 * Lists the tags of the port in the context and leaves each change to the sheets that the port
 * screen owns. Pressing a tag doesn't remove it: it opens the sheet in which tags are removed.
 */
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Tag } from '@korrin/design/Tag';
import { I18n } from '@korrin/i18n/translator';
import { useSwitchPortDetails } from './switchPortDetailsContext';

/** The tags of a port. The buttons open the sheets that change them. */
export const SwitchPortTagCard = () => {
  const { switchPort, openAddTagBottomSheet, openDeletTagBottomSheet } = useSwitchPortDetails();
  // Without a port, the card is left out. With an empty list, the header still appears, so that a
  // first tag can be added. The keys of the tags include the index, because the same tag may occur
  // twice.
  const tags = switchPort?.tags;
  if (!tags) return null;
  return (
    <Card>
      <Card.Header
        title="Tags"
        rightAccessory={
          <Button
            kind="tertiary"
            text={I18n.t('PORTS.VARAz3.TAGS.ADD_LABEL')}
            trailingIcon="Plus"
            onPress={openAddTagBottomSheet}
          />
        }
      />
      {tags.length > 0 && (
        <Card.Content flexDirection="row" flexWrap="wrap" gap="xs">
          {tags.map((tag, index) => (
            <Tag key={`${tag} ${index}`} type="removable" onSelected={openDeletTagBottomSheet}>
              {tag}
            </Tag>
          ))}
        </Card.Content>
      )}
    </Card>
  );
};
