// Carries out every `import()` of the web build. What several screens share is a script of its own, which the first page
// does without: it has to be there before any of them.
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
      // Whoever asks next tries again.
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
