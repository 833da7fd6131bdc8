// The bundler fills these in for each build; a test that needs another build uses `loadBuild`.
process.env.EXPO_OS ??= 'web';
process.env.TZ ??= 'UTC';
