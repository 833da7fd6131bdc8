/*
 * Exports a list of stories for alerts, cards, modals and sheets: objects with a name and a draw
 * function that returns the elements to show. The list is built once, when the module loads, but
 * its elements are made afresh on each call of draw. Two of the draw functions hold state through
 * useState, so they have to be called while a React component renders, not from an event handler.
 * The stories that open a modal or a sheet also set alone.
 */
import { BannerAlert, ConfirmAlert, InlineAlert } from '@korrin/components/alerts';
import { InfoCard } from '@korrin/components/InfoCard';
import { InfoModal } from '@korrin/components/InfoModal';
import { InputModal } from '@korrin/components/InputModal';
import { KvoBottomSheet, KvoBottomSheetHeader } from '@korrin/components/KvoBottomSheet';
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { KvoActionSheet } from '@korrin/components/sheets';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useState } from 'react';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Does nothing on purpose. A dialog that gets it as onExit beside a constant visible keeps the
 * same props after a dismissal, so nothing here closes it.
 */
const close = () => {};

const stories: Story[] = [
  {
    name: 'banners',
    draw: () => (
      <View style={{ gap: 12 }}>
        <BannerAlert alertType="offline" alertText="Wrong e-mail or password" />
        <BannerAlert alertType="alerting" alertText="One access point has no internet connection" />
        <BannerAlert alertType="online" alertText="Everything is up to date" textAlign="left" />
        <BannerAlert alertType="dormant" alertText="Not set up yet" />
      </View>
    ),
  },
  {
    name: 'information card',
    draw: () => (
      <InfoCard visible cardTitle="What is a visitor?">
        <KvoText>Visitors are learnt from phones that look for a network.</KvoText>
      </InfoCard>
    ),
  },
  {
    name: 'inline alert',
    draw: () => (
      <InlineAlert
        visible
        alertTitle="Faster together"
        alertMessage="Turn on band steering, so that new phones leave the crowded band."
        primaryButtonText="Turn on"
        onPrimaryPress={close}
        secondaryButtonText="Learn more"
        onSecondaryPress={close}
      />
    ),
  },
  {
    name: 'confirmation',
    draw: () => <ConfirmAlert title="Saved" subtitle="The new name is in use." primaryButtonText="Done" />,
  },
  {
    name: 'information modal',
    alone: true,
    draw: () => (
      <InfoModal visible onExit={close}>
        <KvoText textStyle="subheading">Restart this device?</KvoText>
        <KvoText screenStyles={{ marginVertical: 16 }}>It is offline for about two minutes.</KvoText>
      </InfoModal>
    ),
  },
  {
    name: 'input modal',
    alone: true,
    draw: () => {
      // The modal is controlled from here: typing calls setValue, which renders again with the new
      // value. With a constant value, typed text would not come back through the props.
      const [value, setValue] = useState('Café Lumière');
      return (
        <InputModal
          visible
          title="Edit network name"
          subtitle="Your guests see it."
          promptIcon={<TavrinIcon name="edit" size="l" color="#6665F6" />}
          value={value}
          onChangeText={setValue}
          onExit={close}
        />
      );
    },
  },
  {
    name: 'modal over a modal',
    alone: true,
    draw: () => {
      // Decides alone whether the inner modal is visible: Rename sets it to true and that modal's
      // onExit sets it back to false. The text is kept in a state of its own, so closing does not
      // clear it and the next Rename starts with what was typed before.
      const [isAsking, setIsAsking] = useState(false);
      const [value, setValue] = useState('');
      return (
        <InfoModal visible onExit={close}>
          <KvoText>{'It may be as long as it likes.\n'.repeat(60)}</KvoText>
          <RoundedButton onPress={() => setIsAsking(true)}>Rename</RoundedButton>
          <InputModal
            visible={isAsking}
            title="New name"
            value={value}
            onChangeText={setValue}
            onExit={() => setIsAsking(false)}
          />
        </InfoModal>
      );
    },
  },
  {
    name: 'input modal after success',
    alone: true,
    draw: () => (
      <InputModal visible onExit={close} alert={{ status: 'online', message: 'Number confirmed' }} />
    ),
  },
  {
    name: 'action sheet',
    alone: true,
    // 'Guest' is in the data twice, so the rows can't be told apart by their label alone.
    draw: () => <KvoActionSheet data={['Administrator', 'Guest', 'Guest']} />,
  },
  {
    name: 'bottom sheet',
    alone: true,
    draw: () => (
      <KvoBottomSheet renderHeader={() => <KvoBottomSheetHeader title="Filters" onClosePress={close} />}>
        <KvoText screenStyles={{ padding: 16 }}>As high as its content</KvoText>
      </KvoBottomSheet>
    ),
  },
];

export default stories;
