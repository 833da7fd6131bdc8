/** The captcha service's website. The page of the challenge uses this as its own URL. */
export const CAPTCHA_BASE_URL = 'https://hcaptcha.com';

/** Returns a page that runs the invisible challenge at once, and posts the result as a text. */
export const captchaPage = (siteKey: string): string => {
  // Escaped, so that the key can't end the script.
  const key = JSON.stringify(siteKey).replace(/</g, '\\u003c');
  return `<!doctype html>
<html lang="en">
<head>
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <style>html, body { height: 100%; margin: 0; background: transparent }</style>
  <script>
    var report = function (text) { window.ReactNativeWebView.postMessage(text); };
    window.open = function (url) { report(String(url)); };
    var start = function () {
      try {
        var id = hcaptcha.render('challenge', {
          sitekey: ${key},
          size: 'invisible',
          callback: report,
          'expired-callback': function () { report('expired'); },
          'chalexpired-callback': function () { report('cancel'); },
          'close-callback': function () { report('cancel'); },
          'error-callback': function (reason) {
            report(reason === 'challenge-closed' || reason === 'challenge-expired' ? 'cancel' : 'error');
          }
        });
        hcaptcha.execute(id);
      } catch (error) { report('error'); }
    };
  </script>
  <script src="https://js.hcaptcha.com/1/api.js?onload=start&render=explicit&hl=en" async
    onerror="report('error')"></script>
</head>
<body><div id="challenge"></div></body>
</html>`;
};
