/*
 * Reads one VLAN by the id in the route and lets the user switch its DHCP server and maintain its
 * DHCP options. Both switches write the same field, `dhcpHandling`, through one editor: a switch
 * calls `apply`, and the editor's `save` hands the changes to `changeVlan`. The options don't pass
 * through that editor. They are listed straight from the query and handed to a bottom sheet, which
 * shares the chosen option with the screen through state and is opened through a ref.
 */
import { type DHCPOption, useVlan } from '@korrin/api/resources/vlans';
import { useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { Waiting } from '@korrin/components/newer/Waiting';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { launchUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { DHCPHandling } from '@korrin/store/selectors/networkSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type Ref, useRef, useState } from 'react';
import { useChangeVlan } from '../../network/vlanChanges';
import { SettingsHeading } from '../../wireless/newer/SettingsHeading';
import { DHCPOptionSheet } from './DHCPOptionSheet';

const t = makeTranslator({ scope: 'DHCP_SERVER' });
const help = makeTranslator({ scope: 'CONTEXT_HELP.DHCP_SERVER' });

/**
 * Doesn't close itself: the button calls `onClose`, and the screen then dismisses the sheet
 * through the ref it passed in. The address behind the `LEARN_MORE` button is itself a translated
 * text, `DOC`, so it can differ between languages.
 */
const HelpSheet = ({ ref, onClose }: { ref: Ref<BottomSheetMethods>; onClose: () => void }) => (
  <ContentSheet ref={ref}>
    <BottomSheet.Header title={t('HEADER')} />
    <BottomSheet.Content>
      <Box gap="sm">
        <Text>{help('MESSAGE')}</Text>
        <Box flexDirection="row" flexWrap="wrap" justifyContent="flex-end" gap="xs">
          <Button kind="tertiary" text={help('LEARN_MORE')} onPress={() => launchUrl(help('DOC'))} />
          <Button text={help('CLOSE')} onPress={onClose} />
        </Box>
      </Box>
    </BottomSheet.Content>
  </ContentSheet>
);

/** Decides whether the security gateway gives out the addresses of a VLAN, and which DHCP options it sends with them. */
export const DHCPServerScreen = () => {
  const { vlanId } = useScreenParams<'DHCPServer'>();
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  const changeVlan = useChangeVlan(vlanId);
  const helpSheet = useRef<BottomSheetMethods>(null);
  const optionSheet = useRef<BottomSheetMethods>(null);
  // The option that the sheet edits. `undefined` stands for adding a new one.
  const [option, setOption] = useState<DHCPOption>();
  // Sets the option on every opening, also when there is none, so that adding after editing
  // doesn't start from the option edited before. The add button has to call this inside an arrow
  // function, because otherwise the press event would arrive as `chosen`.
  const openOption = (chosen?: DHCPOption) => {
    setOption(chosen);
    optionSheet.current?.present();
  };
  // `stored` stays undefined until the VLAN has been read, so the draft can be missing on the
  // first renders. The early return below covers that.
  const { draft, apply, isSaving } = useEditor<{ dhcpHandling: string }>({
    stored: query.data && { dhcpHandling: query.data.dhcpHandling },
    // Merges just the changed fields into the newest VLAN instead of writing back the one this
    // screen has read. Whatever else has changed in the VLAN meanwhile, such as an option saved
    // from the sheet, is kept.
    save: (_, changes) => changeVlan((newest) => ({ ...newest, ...changes })),
  });
  // Has to stay below the hooks, since React needs them to run in the same order on every render.
  if (!draft) return <Waiting reading={query} />;

  // The list counts a VLAN without `dhcpOptions` as one with an empty list, and both end in the
  // `NOT_ENABLED` row.
  const { dhcpOptions = [] } = query.data ?? {};
  // Adding and editing options is possible only while this is true. `dhcpHandling` is a plain
  // string, so it can also hold a value that is neither `on` nor `off`. Then both switches are
  // unchecked and the option buttons are disabled.
  const isRunning = draft.dhcpHandling === DHCPHandling.on;
  // Serves both switches, which are opposites. The second one passes the negated value: checking
  // it calls `run(false)` and stores `off`, and unchecking it calls `run(true)` and stores `on`.
  // As both read the same draft, they can't be checked together.
  const run = (isOn: boolean) => void apply({ dhcpHandling: isOn ? DHCPHandling.on : DHCPHandling.off });
  return (
    <Screen
      addDefaultPadding
      refreshControl={
        <RefreshControl refreshing={query.isRefetching} onRefresh={() => void query.refetch()} />
      }
    >
      <SettingsHeading title={t('HEADER')} text={t('MESSAGE')} />
      <Box alignItems="flex-start">
        <Button kind="tertiary" text={help('TITLE')} onPress={() => helpSheet.current?.present()} />
      </Box>
      <List>
        <List.Item
          title={t('TOGGLE.SERVER.TITLE')}
          description={t('TOGGLE.SERVER.DESCRIPTION')}
          leftAccessory={<Icon name="Gear" size={22} />}
          rightAccessory={<Toggle checked={isRunning} disabled={isSaving} onValueChange={run} />}
        />
        <List.Item
          title={t('OPTIONS')}
          rightAccessory={
            <Button
              kind="tertiary"
              text={I18n.t('ADD')}
              trailingIcon="Plus"
              disabled={!isRunning}
              onPress={() => openOption()}
            />
          }
        />
        {dhcpOptions.map((held, place) => (
          <List.Item
            key={place}
            title={held.code}
            description={`${held.type} | ${held.value}`}
            rightAccessory={
              <Button
                kind="tertiary"
                text={I18n.t('EDIT')}
                trailingIcon="Pencil"
                disabled={!isRunning}
                onPress={() => openOption(held)}
              />
            }
          />
        ))}
        {dhcpOptions.length === 0 && <List.Item title={t('NOT_ENABLED')} />}
      </List>
      <List>
        <List.Item
          title={t('TOGGLE.SERVICE.TITLE')}
          description={t('TOGGLE.SERVICE.DESCRIPTION')}
          leftAccessory={<Icon name="Lock" size={22} />}
          rightAccessory={
            <Toggle
              checked={draft.dhcpHandling === DHCPHandling.off}
              disabled={isSaving}
              onValueChange={(isOther) => run(!isOther)}
            />
          }
        />
      </List>
      <DHCPOptionSheet
        ref={optionSheet}
        vlanId={vlanId}
        option={option}
        onClose={() => optionSheet.current?.dismiss()}
      />
      <HelpSheet ref={helpSheet} onClose={() => helpSheet.current?.dismiss()} />
    </Screen>
  );
};

export default DHCPServerScreen;
