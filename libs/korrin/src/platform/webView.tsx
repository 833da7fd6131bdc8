import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { WebView, type WebViewMessageEvent } from 'react-native-webview';

export type PageSource = { uri: string } | { html: string; baseUrl?: string };

export interface WebPageProps {
  source: PageSource;
  /** Called with what the page passes to `window.ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void;
  onLoad?: () => void;
  /** Shown until the page has loaded. */
  loading?: ReactElement;
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: 'transparent' } });

/** A page of any origin inside the app. */
export const WebPage = ({ source, onMessage, onLoad, loading }: WebPageProps) => (
  <WebView
    source={source}
    style={styles.page}
    originWhitelist={['*']}
    onMessage={onMessage && ((event: WebViewMessageEvent) => onMessage(event.nativeEvent.data))}
    onLoad={onLoad}
    startInLoadingState={loading !== undefined}
    renderLoading={loading && (() => loading)}
  />
);
