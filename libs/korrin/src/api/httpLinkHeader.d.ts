declare module 'http-link-header' {
  /** A parsed "link" header; parsing throws on a malformed one. */
  export default class LinkHeader {
    static parse(header: string): LinkHeader;
    refs: { uri: string; rel: string }[];
  }
}
