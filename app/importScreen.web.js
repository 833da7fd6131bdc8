// Carries out every `import()` of the web build. The code that several screens share is a separate script, which the first page
// doesn't load. So the first `import()` fetches that script before it loads the screen.
const load = require('expo/internal/async-require-module.js');

const link = document.getElementById('shared-scripts');
let shared;
let isThere = !link;

const fetchShared = () => {
  shared ??= new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = link.href;
    script.onload = () => {
      isThere = true;
      resolve();
    };
    script.onerror = () => {
      script.remove();
      // The next call tries again.
      shared = undefined;
      reject(new Error(`${link.href} could not be fetched`));
    };
    document.head.append(script);
  });
  return shared;
};

module.exports = Object.assign(
  (...module) => (isThere ? load(...module) : fetchShared().then(() => load(...module))),
  load,
);
