// A form's functions keep their identity while the values that they return change. The React compiler would cache the first
// value, so it must skip the components that use a form.
const formHook = {
  kind: 'hook',
  positionalParams: [],
  restParam: 'read',
  returnType: { kind: 'type', name: 'Any' },
  knownIncompatible: 'A form has to be asked again at each drawing',
};
const moduleTypeProvider = (name) =>
  /^react-hook-form$|\/design\/form$/.test(name)
    ? { kind: 'object', properties: { useForm: formHook, useFormContext: formHook } }
    : null;

/** Removes all weights of each pictogram but the one that the app draws. */
const onlyBold = () => ({
  visitor: {
    NewExpression: ({ node: { callee, arguments: given } }, { filename = '' }) => {
      if (callee.name !== 'Map' || !/phosphor-react-native.src.defs/.test(filename)) return;
      given[0].elements = given[0].elements.filter(({ elements }) => elements?.[0].value === 'bold');
    },
  },
});

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [
      [
        'babel-preset-expo',
        {
          'react-compiler': { environment: { moduleTypeProvider } },
          web: { worklets: false, reanimated: false },
        },
      ],
    ],
    // Phones send the source of each animated function to another thread. Browsers don't need it, so it is left out there.
    plugins: [onlyBold, ...(isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [])],
  };
};
