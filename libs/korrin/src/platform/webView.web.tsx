/*
 * Shows a page in a sandboxed iframe. HTML gets a script that posts messages to this window, and
 * an effect hands those that come from the frame to `onMessage`. A page given by URL is loaded as
 * it is, without that script.
 */
import { useEffect, useRef, useState } from 'react';
import type { PageSource, WebPageProps } from './webView.tsx';

export type { PageSource, WebPageProps } from './webView.tsx';

const RIGHTS = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';

/** A page of the app's own origin must not keep this origin, or it could get out of its frame. */
const rightsOf = (source: PageSource): string => {
  // HTML in `srcDoc` would otherwise take on the app's origin.
  if (!('uri' in source)) return RIGHTS;
  // A relative URL such as `/help` resolves to the app's own origin, so it counts as not foreign.
  const foreign = new URL(source.uri, window.location.href).origin !== window.location.origin;
  return foreign ? `${RIGHTS} allow-same-origin` : RIGHTS;
};

/** Adds the same `ReactNativeWebView.postMessage` that a page has on phones. */
const withBridge = (html: string): string => {
  const app = JSON.stringify(window.location.origin);
  // The browser delivers the message only if the parent still has the app's origin.
  const bridge = `window.ReactNativeWebView={postMessage:function(t){parent.postMessage(String(t),${app})}}`;
  const script = `<script>${bridge}</script>`;
  // The bridge goes to the start of the head, so that it exists before the page's own scripts run.
  return /<head[^>]*>/i.test(html) ? html.replace(/<head[^>]*>/i, (head) => head + script) : script + html;
};

export const WebPage = ({ source, onMessage, onLoad, loading }: WebPageProps) => {
  const frame = useRef<HTMLIFrameElement>(null);
  const [loaded, setLoaded] = useState(false);

  useEffect(() => {
    if (!onMessage) return;
    const heard = (event: MessageEvent<unknown>) => {
      // Compares windows, not origins, because a sandboxed page without `allow-same-origin`
      // reports its origin as "null".
      const ours = event.source !== null && event.source === frame.current?.contentWindow;
      if (ours && typeof event.data === 'string') onMessage(event.data);
    };
    window.addEventListener('message', heard);
    return () => window.removeEventListener('message', heard);
  }, [onMessage]);

  const address = 'uri' in source ? { src: source.uri } : { srcDoc: withBridge(source.html) };
  return (
    <div style={{ position: 'relative', display: 'flex', flex: 1 }}>
      <iframe
        ref={frame}
        title="page"
        sandbox={rightsOf(source)}
        style={{ border: 0, flex: 1, width: '100%' }}
        onLoad={() => {
          setLoaded(true);
          onLoad?.();
        }}
        {...address}
      />
      {!loaded && loading && <div style={{ position: 'absolute', inset: 0 }}>{loading}</div>}
    </div>
  );
};
