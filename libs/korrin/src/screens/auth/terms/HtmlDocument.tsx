/*
 * Draws an HTML page as native texts and views. The page is read into a tree, and drawBlock walks
 * down it: an element with only inline children becomes one text, and any other becomes a view
 * around its child elements. Inside a text, drawInline nests further texts, so that bold words and
 * links flow with the line. Styles are looked up by tag and class, in the base table and in the
 * caller's two tables.
 */
import { KvoText } from '@korrin/components/KvoText';
import { SPACING } from '@korrin/domain/constants';
import { openURL } from '@korrin/platform/links';
import type { ReactNode } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';
import { type HtmlElement, type HtmlNode, readHtml } from './readHtml';

interface HtmlDocumentProps {
  source: { html: string };
  tagsStyles?: Readonly<Record<string, TextStyle | undefined>>;
  classesStyles?: Readonly<Record<string, TextStyle | undefined>>;
}

const inlineTags = new Set(['a', 'b', 'br', 'em', 'i', 'small', 'span', 'strong', 'u']);
const headings = new Set(['h1', 'h2', 'h3', 'h4']);

const isInline = (node: HtmlNode): boolean => typeof node === 'string' || inlineTags.has(node.tag);

/** Renders an HTML page with the app's own text components. */
export default function HtmlDocument({ source, tagsStyles = {}, classesStyles = {} }: HtmlDocumentProps) {
  // Goes from general to specific: in a React Native style array later entries win, so the
  // caller's tag styles override the base ones, and class styles override both.
  const styleOf = ({ tag, classes }: HtmlElement) => [
    baseStyles[tag],
    tagsStyles[tag],
    ...classes.map((name) => classesStyles[name]),
  ];

  const drawInline = (node: HtmlNode, key: number): ReactNode => {
    if (typeof node === 'string') return node;
    if (node.tag === 'br') return '\n';
    const { href } = node;
    // Other addresses, such as relative ones, are drawn with their style but can't be pressed.
    const isLink = href !== undefined && /^(https|mailto):/.test(href);
    return (
      <KvoText
        key={key}
        screenStyles={styleOf(node)}
        {...(isLink && {
          accessibilityRole: 'link',
          onPress: () => void openURL(href).catch(() => undefined),
        })}
      >
        {node.children.map(drawInline)}
      </KvoText>
    );
  };

  const drawBlock = (element: HtmlElement, key: number): ReactNode => {
    const { tag, children } = element;
    // The length is tested because `every` is true for an empty list; without it, an element with
    // no children would become an empty text with a margin.
    if (children.length > 0 && children.every(isInline)) {
      return (
        <KvoText
          key={key}
          screenStyles={[styles.text, ...styleOf(element)]}
          accessibilityRole={headings.has(tag) ? 'header' : undefined}
        >
          {tag === 'li' && '•  '}
          {children.map(drawInline)}
        </KvoText>
      );
    }
    // Text directly beside block elements is dropped, as React Native can't show a bare string in
    // a View.
    return (
      <View key={key} style={tag === 'tr' && styles.row}>
        {children.map((child, index) => (typeof child === 'string' ? null : drawBlock(child, index)))}
      </View>
    );
  };

  return drawBlock(readHtml(source.html), 0);
}

const baseStyles: Readonly<Record<string, TextStyle | undefined>> = {
  h1: { fontSize: 24, lineHeight: 32, fontWeight: '700' },
  h2: { fontSize: 20, lineHeight: 28, fontWeight: '700', marginTop: SPACING.large },
  h3: { fontWeight: '600', marginTop: SPACING.small },
  b: { fontWeight: '700' },
  strong: { fontWeight: '700' },
  em: { fontStyle: 'italic' },
  a: { textDecorationLine: 'underline' },
  td: { flex: 1 },
};

const styles = StyleSheet.create({
  text: { marginBottom: SPACING.small, lineHeight: 22 },
  row: { flexDirection: 'row', gap: SPACING.default },
});
