/*
 * Exports stories for basic parts: icons, spinners, the connecting animation and a whole screen
 * with a footer. They keep no state here, so what moves or changes does so inside the components.
 * The screen story sets alone and nests one full-screen container in another.
 */
import ConnectingAnimation from '@korrin/components/ConnectingAnimation';
import { ContainerWithFooter, FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Each name is also the React key in the row of icons, so a name may be here once only.
 */
const glyphs = [
  'chevron-right',
  'close',
  'check-circle',
  'edit',
  'expand-more',
  'caret-down',
  'lock',
  'search',
];

const stories: Story[] = [
  {
    name: 'icons',
    // The second row covers the special cases of TavrinIcon: a badge, a colour with a press
    // handler, and 'nobody-has-drawn-this', a made-up name that shows what an unknown icon with a
    // badge looks like.
    draw: () => (
      <View style={{ gap: 16 }}>
        <View style={{ flexDirection: 'row', gap: 16 }}>
          {glyphs.map((name) => (
            <TavrinIcon key={name} name={name} size="s" />
          ))}
        </View>
        <View style={{ flexDirection: 'row', gap: 16, alignItems: 'center' }}>
          <TavrinIcon name="alert" size="l" hasBadge />
          <TavrinIcon name="refresh" size="l" color="#6665F6" onPress={() => {}} />
          <TavrinIcon name="nobody-has-drawn-this" size="l" hasBadge />
        </View>
      </View>
    ),
  },
  { name: 'spinners', draw: () => <KvoSpinner /> },
  { name: 'connecting', draw: () => <ConnectingAnimation /> },
  {
    name: 'screen with a footer that loads',
    alone: true,
    // LoadingSpinner is a sibling after ContainerWithFooter, and in React Native later siblings
    // are drawn above earlier ones where they overlap. Put before it, the spinner could end up
    // behind the screen. withScroll is set on the inner container only, so the footer is not part
    // of the scrolled content.
    draw: () => (
      <FullScreenContainerView>
        <ContainerWithFooter
          container={
            <FullScreenContainerView withScroll defaultPadding>
              <KvoText textStyle="heading">Name your network</KvoText>
              <KvoText textStyle="secondary">Guests look for this name.</KvoText>
            </FullScreenContainerView>
          }
          footer={
            <View style={{ paddingHorizontal: 16 }}>
              <RoundedButton>Next</RoundedButton>
            </View>
          }
        />
        <LoadingSpinner visible />
      </FullScreenContainerView>
    ),
  },
];

export default stories;
