/*
 * Shows guests an HTML sign-in page built from the network's splash settings, or redirects them
 * when a custom splash address is switched on. Names and texts that users can set are encoded
 * before they go into the markup.
 */
import { encode } from 'html-entities';
import { html, on, type Routes, redirect } from '../router';
import { partByEid } from './lookups';
import { readSplash } from './ssids';

/** The preview of the sign-in page that guests see on a Wi-Fi network. */
export const guestRoutes: Routes = on(['guests'], {
  'GET /{shard}/{name}/n/{networkEid}/splash/preview/{ssidNumber}/{theme}': (call) => {
    const { name } = call.params;
    // readSplash gets only the call, while this path carries an eid, so the network's id is filled
    // in first. partByEid also refuses networks that the user can't reach.
    call.params.networkId = partByEid(call).network.id;
    const { useSplashUrl, splashUrl, splashLogo, welcomeMessage, useRedirectUrl, redirectUrl } =
      readSplash(call);
    if (useSplashUrl && splashUrl) return redirect(splashUrl);
    const logo = call.world.logos.get(splashLogo.md5 ?? '');
    const picture = logo ? `data:image/${logo.extension};base64,${logo.content.toString('base64')}` : '';
    return html(`<title>${encode(name)}</title>
      <body style="font:16px system-ui;max-width:24rem;margin:4rem auto;text-align:center">
      <img alt="Logo" src="${encode(picture)}" ${picture ? '' : 'hidden'}>
      <h1>${encode(name)}</h1><p>${encode(welcomeMessage ?? '')}
      <p><button>Continue to ${encode((useRedirectUrl && redirectUrl) || 'the Internet')}</button>`);
  },
});
