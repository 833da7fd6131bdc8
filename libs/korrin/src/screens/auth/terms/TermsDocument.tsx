/*
 * Shows the terms in a scrolling view and reports the scrolling to the parent through onScroll, at
 * most about once every 50 ms. Section headings and the span class inside subheadings share the
 * theme's heading style, while paragraphs take its default text style.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import HtmlDocument from './HtmlDocument';
import { termsHTML } from './termsHTML';

export default function TermsDocument({ onScroll }: Pick<ScrollViewProps, 'onScroll'>) {
  const { text } = useThemeColors();
  return (
    <ScrollView
      testID="REGISTER.AGREEMENT_MODAL.SCROLL"
      tabIndex={0}
      onScroll={onScroll}
      scrollEventThrottle={50}
      contentContainerStyle={styles.document}
    >
      <HtmlDocument
        source={termsHTML()}
        tagsStyles={{ h2: text.heading, p: text.default }}
        classesStyles={{ 'kvoui-secondary-navy': text.heading }}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  document: { padding: SPACING.default },
});
