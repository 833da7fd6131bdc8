// A form's functions stay the same while their answers change. The React compiler would keep the first answer, so it
// leaves out the components that ask a form.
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

/** Pictograms come in six weights, and the app draws them in one. */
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
    // Phones hand the text of each animated function to another thread; a browser has no use for it.
    plugins: [onlyBold, ...(isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [])],
  };
};
