/*
 * Builds the terms as a standalone HTML page from the texts of one language. termsPage writes the
 * head, a list of contents and then the sections, turning each line of text into HTML through
 * block and adding a section's table, if it has one, through tableOf. The texts go into the markup
 * as they are, so special characters in them must already be written as entities.
 */
import { outsideSites } from '@korrin/domain/outsideSites';

/**
 * A contents link with nothing but a fragment couldn't be pressed in the app, as HtmlDocument
 * opens only https and mailto addresses.
 */
const LEGAL_PAGE = `${outsideSites.webApp}/legal`;

interface Section {
  id: string;
  heading: string;
  /** Paragraphs. One that starts with "# " is a heading, and one that starts with "- " is a list item. */
  text: readonly string[];
  /** Rows of a small table. */
  table?: readonly (readonly string[])[];
}

export interface TermsTexts {
  language: string;
  title: string;
  description: string;
  contents: string;
  sections: readonly Section[];
}

/**
 * "# Fees" becomes a subheading "Fees", and "- Fees" a list with that one item, so items in a row
 * give separate lists. Both markers are two characters long, which is what slice(2) cuts off.
 */
const block = (line: string): string => {
  if (line.startsWith('# ')) return `<h3><span class="kvoui-secondary-navy">${line.slice(2)}</span></h3>`;
  if (line.startsWith('- ')) return `<ul><li>${line.slice(2)}</li></ul>`;
  return `<p style="line-height: 1.6">${line}</p>`;
};

const tableOf = (rows: Section['table']): string => {
  if (!rows) return '';
  const lines = rows.map((cells) => `<tr>${cells.map((cell) => `<td>${cell}</td>`).join('')}</tr>`);
  return `<table>${lines.join('')}</table>`;
};

/** Returns the terms as a whole HTML page. */
export const termsPage = ({ language, title, description, contents, sections }: TermsTexts): string =>
  `<!doctype html>
<html lang="${language}">
<head>
  <meta charset="utf-8">
  <meta http-equiv="X-UA-Compatible" content="IE=edge">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>${title}</title>
  <meta name="description" content="${description}">
  <link rel="icon" href="/favicon.ico">
  <link rel="stylesheet" href="/styles/portal.css">
  <link rel="stylesheet" href="/styles/legal.css">
  <style>body { margin: 0 auto; max-width: 45rem; padding: 1rem } td { padding-right: 1rem }</style>
</head>
<body><main>
<h1>${title}</h1>
<h3>${contents}</h3>
<ul>${sections.map(({ id, heading }) => `<li><a href="${LEGAL_PAGE}#${id}">${heading}</a></li>`).join('')}</ul>
${sections
  .map(
    ({ id, heading, text, table }) =>
      `<h2 id="${id}">${heading}</h2>\n${text.map(block).join('\n')}${tableOf(table)}`,
  )
  .join('\n')}
</main></body>
</html>`;
