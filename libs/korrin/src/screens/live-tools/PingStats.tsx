/*
 * Supplies the pieces from which the ping screens build their running and finished states.
 * PingInProgressStats is the whole view of a running website test and switches from a spinner to
 * figures once there are some. PingResultDescription gives the verdict, and PingTiles shows the
 * numbers beneath it. Nothing here keeps state: figures, verdicts and handlers all come in as
 * props.
 */
import ConnectingAnimation from '@korrin/components/ConnectingAnimation';
import { KvoText } from '@korrin/components/KvoText';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { LumoStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { isPassingLatency, isPassingLossRate, type PingResultGroup } from './pingGrading';

/**
 * Both are optional, since a test can run or end without a single figure.
 */
interface Figures {
  /** Milliseconds. */
  averageLatency?: number;
  /** Percent. */
  lossRate?: number;
}

interface StatTilesProps extends Required<Figures> {
  /**
   * The caller judges the figures, because the cloud test compares with its own limits while
   * PingResultStats uses the shared grading functions. Both judge the exact value and the tile
   * rounds only for display, so a latency of 99.6 reads as 100 but is judged as 99.6.
   */
  isLatencyBad: boolean;
  isLossRateBad: boolean;
}

/** Average latency and loss rate, side by side. */
export const PingTiles = ({ averageLatency, lossRate, isLatencyBad, isLossRateBad }: StatTilesProps) => (
  <View style={styles.tiles}>
    <QuickStatusBox
      value={Math.round(averageLatency)}
      category="ms"
      subText={I18n.t('AVERAGE_LATENCY')}
      status={isLatencyBad ? LumoStatus.bad : undefined}
    />
    <QuickStatusBox
      value={Math.round(lossRate)}
      category="%"
      subText={I18n.t('LOSS_RATE')}
      status={isLossRateBad ? LumoStatus.bad : undefined}
    />
  </View>
);

/**
 * Stands alone so that a screen which places PingTiles itself can put the same heading above them.
 */
export const TestResultsHeading = () => (
  <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.resultsHeading}>
    {I18n.t('LIVE_TOOLS.TEST_RESULTS')}
  </KvoText>
);

/**
 * Missing figures count as 0 here, so callers that must tell "none" from 0 check before they
 * render this. The title can be hidden because the running test already has one of its own.
 */
export const PingResultStats = ({
  averageLatency = 0,
  lossRate = 0,
  hideTitle = false,
}: Figures & { hideTitle?: boolean }) => (
  <View style={styles.block}>
    {!hideTitle && <TestResultsHeading />}
    <PingTiles
      averageLatency={averageLatency}
      lossRate={lossRate}
      isLatencyBad={!isPassingLatency(averageLatency)}
      isLossRateBad={!isPassingLossRate(lossRate)}
    />
  </View>
);

/** In a wide window, the animation would become higher than its picture needs, so the height is limited. */
export const PingingAnimation = () => (
  <View style={styles.animation}>
    <ConnectingAnimation />
  </View>
);

export const StopButton = ({ onPress }: { onPress: () => void }) => (
  <RoundedButton buttonType={ButtonType.destructive} onPress={onPress}>
    {I18n.t('STOP')}
  </RoundedButton>
);

/**
 * Takes only a string, which it exposes as a header to screen readers.
 */
export const ToolTitle = ({ children }: { children: string }) => (
  <KvoText screenStyles={styles.title} accessibilityRole="header">
    {children}
  </KvoText>
);

interface PingInProgressStatsProps extends Figures {
  title: string;
  /**
   * Only its length matters here: a missing or empty list keeps the spinner.
   */
  pings?: readonly number[];
  onStopPress: () => void;
}

/** The time-out starts only with the first response. A ping without any would never end, so there is always a stop button. */
export const PingInProgressStats = ({
  title,
  pings,
  averageLatency,
  lossRate,
  onStopPress,
}: PingInProgressStatsProps) => {
  // The figures are compared with undefined rather than tested for truth, because a loss rate of 0
  // is a good result and has to be shown. With pings [20, 22], an average of 21 and a loss of 0,
  // the tiles appear.
  const hasFigures = Boolean(pings?.length) && averageLatency !== undefined && lossRate !== undefined;
  return (
    <View style={styles.block}>
      <ToolTitle>{title}</ToolTitle>
      {hasFigures ? (
        <>
          <PingResultStats averageLatency={averageLatency} lossRate={lossRate} hideTitle />
          <PingingAnimation />
        </>
      ) : (
        <KvoSpinner style={styles.spinner} />
      )}
      <StopButton onPress={onStopPress} />
    </View>
  );
};

/**
 * Loss and unacceptable share a colour, so the icon and the message are what set them apart.
 */
const RESULT_ICONS = {
  ok: { name: 'check-circle', color: LEGACY_COLORS.activeInputUnderline },
  loss: { name: 'alert', color: LEGACY_COLORS.badStatus },
  unacceptable: { name: 'exit-circle', color: LEGACY_COLORS.badStatus },
} as const;

interface PingResultDescriptionProps {
  resultGroup: PingResultGroup;
  /**
   * Needs a text for every group, so that no result can end up without a message.
   */
  messages: Readonly<Record<PingResultGroup, string>>;
  onButtonPress: () => void;
  buttonText?: string;
}

/**
 * The default button text is looked up on each render that passes none, not once at load, so it
 * follows the translations in force at that moment.
 */
export const PingResultDescription = ({
  resultGroup,
  messages,
  onButtonPress,
  buttonText = I18n.t('LIVE_TOOLS.RETEST'),
}: PingResultDescriptionProps) => (
  <View style={styles.description}>
    <TavrinIcon {...RESULT_ICONS[resultGroup]} size="xl" />
    <KvoText textStyle="subheading" screenStyles={styles.message}>
      {messages[resultGroup]}
    </KvoText>
    <RoundedButton buttonType={ButtonType.secondary} onPress={onButtonPress}>
      {buttonText}
    </RoundedButton>
  </View>
);

/**
 * The animation is centred and clipped at 96, so a picture 160 high would lose 32 at the top and
 * 32 at the bottom.
 */
const styles = StyleSheet.create({
  block: { marginVertical: SPACING.default },
  tiles: { flexDirection: 'row' },
  resultsHeading: { marginBottom: SPACING.small },
  title: { fontSize: normalizedFontSize(24), textAlign: 'center', marginVertical: SPACING.default },
  animation: { maxHeight: 96, justifyContent: 'center', overflow: 'hidden', marginBottom: SPACING.default },
  spinner: { marginVertical: SPACING.large },
  description: { alignItems: 'center', marginVertical: SPACING.default },
  message: { textAlign: 'center', marginVertical: SPACING.default },
});
