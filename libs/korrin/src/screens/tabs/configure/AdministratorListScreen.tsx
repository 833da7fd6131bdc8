/*
 * Lists the administrators of the current organisation, with the signed-in user on top, and opens
 * a sheet for the one that is tapped. The list and the sheet share one notice: it is filled from
 * the route params after an invitation, and by the sheet's `onDone` after a renaming or deletion.
 * If the list can't be read, `Waiting` takes its place.
 */
import { type Admin, useAdmins } from '@korrin/api/resources/admins';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { Waiting } from '@korrin/components/newer/Waiting';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { Tag } from '@korrin/design/Tag';
import { failedOf } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId, useCurrentUserEmail } from '@korrin/store/session';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { AdministratorSheet } from './AdministratorSheet';

const t = makeTranslator({ scope: 'ADMIN' });

/** The administrators of the current organisation. */
export const AdministratorListScreen = () => {
  const params = useScreenParams<'Administrators'>();
  const navigation = useNewerNavigation();
  // Compared in lower case, here and in `isSelf`, so that different capitals in the two sources
  // don't hide which entry is the user's own.
  const ownEmail = useCurrentUserEmail().toLowerCase();
  const reading = useAdmins({ organizationId: useCurrentOrganizationId() });
  const sheet = useRef<BottomSheetMethods>(null);
  // Holds the administrator as they were when tapped. Dismissing the sheet doesn't reset it, so
  // the content may stay until another one is chosen.
  const [selected, setSelected] = useState<Admin>();
  const [notice, setNotice] = useState<string>();
  // Depends on the whole `params`: two invitations may have the same message, and each has to be shown.
  useEffect(() => setNotice(params?.passedSuccessMessage), [params]);

  // A layout effect sets the button before the screen is painted, so the header doesn't first
  // appear without it.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Button.Nav text={I18n.t('ADD')} onPress={() => navigation.navigate('AddAdministrator')} />
      ),
    });
  }, [navigation]);

  const isSelf = ({ email }: Admin) => email.toLowerCase() === ownEmail;
  // Sorts a copy, because `sort` works in place and would reorder the data that the query holds.
  // If only `a` is the user, the first difference is 0 - 1 = -1 and `a` comes first; if it's 0,
  // the names decide.
  const admins = [...(reading.data ?? [])].sort(
    (a, b) => Number(isSelf(b)) - Number(isSelf(a)) || a.name.localeCompare(b.name),
  );

  const drawAdmin = (admin: Admin) => {
    const isReadOnly = admin.orgAccess === 'read-only';
    return (
      <List.Item
        key={admin.id}
        title={admin.name}
        description={admin.email}
        onPress={() => {
          // The sheet has no content without a selection, so this belongs with `present`. Its
          // `key` is the administrator's id: choosing another one starts with a fresh draft and no
          // old error.
          setSelected(admin);
          sheet.current?.present();
        }}
      >
        {(isSelf(admin) || isReadOnly) && (
          <Box flexDirection="row" gap="2xs">
            {isSelf(admin) && (
              <Tag type="categorial" color="accentA">
                {t('TAGS.YOU')}
              </Tag>
            )}
            {isReadOnly && (
              <Tag type="categorial" color="accentB">
                {t('TAGS.READ_ONLY')}
              </Tag>
            )}
          </Box>
        )}
      </List.Item>
    );
  };
  // The notice stands outside the choice between list and `Waiting`, so a success is still
  // reported when the list fails to load.
  return (
    <Screen addDefaultPadding>
      {notice && (
        <Notification.Inline status="positive" message={notice} onDismiss={() => setNotice(undefined)} />
      )}
      {failedOf(reading).length > 0 ? (
        <Waiting reading={reading} />
      ) : (
        <List label={t('LIST_TITLE')} loading={reading.isLoading}>
          {admins.map(drawAdmin)}
        </List>
      )}
      <ContentSheet ref={sheet}>
        {selected && (
          <AdministratorSheet
            key={selected.id}
            admin={selected}
            isSelf={isSelf(selected)}
            onClose={() => sheet.current?.dismiss()}
            onDone={setNotice}
          />
        )}
      </ContentSheet>
    </Screen>
  );
};

export default AdministratorListScreen;
