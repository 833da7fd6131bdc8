/*
 * Frames a summary with an optional title, a body, optional disclosure rows and a bottom border.
 * While `loading` is true, skeleton lines take the place of the children, but the title, the rows
 * and the border stay. The whole frame becomes one touchable when `onPress` is given, whereas each
 * disclosure row has its own handler.
 */
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { KvoText } from '@korrin/components/KvoText';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import type { SummaryCardRow } from '@korrin/components/SummaryCard';
import { SkeletonLine } from '@korrin/components/skeletons';
import { Table } from '@korrin/components/Table';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { buttonRole } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';

export const SummaryDisclosureRow = ({ label, onPress, testID }: SummaryCardRow) => {
  const { navigation } = useThemeColors();
  return (
    <SimpleDisclosureRow onPress={onPress} testID={testID} style={{ color: navigation.primary }}>
      {label?.toUpperCase()}
    </SimpleDisclosureRow>
  );
};

export const SummaryBottomBorder = () => <KvoRowSeparator />;

interface TitledSummaryCardProps {
  title?: string;
  children?: ReactNode;
  loading?: boolean;
  skeletonHeight?: number;
  /**
   * How many placeholders stand in for the children while loading, each `skeletonHeight` high: 3
   * with the default height give three lines of 65.
   */
  numberOfLoaders?: number;
  disclosureRows?: readonly SummaryCardRow[];
  /**
   * Affects just the loaded children; skeleton lines keep the padding even if this is true.
   */
  disableBodyPadding?: boolean;
  hideBottomBorder?: boolean;
  onPress?: () => void;
  testID?: string;
}

/** The enterprise app's frame for a summary. */
export const TitledSummaryCard = ({
  title,
  children,
  loading = false,
  skeletonHeight = 65,
  numberOfLoaders = 1,
  disclosureRows = [],
  disableBodyPadding = false,
  hideBottomBorder = false,
  onPress,
  testID,
}: TitledSummaryCardProps) => {
  const card = (
    <View testID={testID}>
      {title && (
        <KvoText textStyle="subheader" accessibilityRole="header" screenStyles={styles.title}>
          {title}
        </KvoText>
      )}
      <View style={(loading || !disableBodyPadding) && styles.body}>
        {loading
          ? Array.from({ length: numberOfLoaders }, (_, index) => (
              <SkeletonLine key={index} height={skeletonHeight} withMarginBottom />
            ))
          : children}
      </View>
      {disclosureRows.length > 0 && (
        <Table
          entries={disclosureRows}
          separators={false}
          topPadding={false}
          renderRow={(row) => <SummaryDisclosureRow {...row} />}
        />
      )}
      {!hideBottomBorder && <SummaryBottomBorder />}
    </View>
  );
  // Without a handler the plain view is returned, so the card doesn't act as a button. With one,
  // presses are disabled during loading, when the body holds nothing but placeholders.
  return onPress ? (
    <TouchableOpacity onPress={onPress} disabled={loading} {...buttonRole}>
      {card}
    </TouchableOpacity>
  ) : (
    card
  );
};

const styles = StyleSheet.create({
  title: { marginTop: SPACING.default, marginHorizontal: SPACING.default },
  body: { padding: SPACING.default },
});
