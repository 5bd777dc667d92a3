const transformer = require('@react-native/metro-babel-transformer');

/** The devices' engine takes classes as they are; without them, scripts grow and start later. */
const options = { unstable_transformProfile: 'hermes-stable' };

module.exports = {
  ...transformer,
  transform: (given) =>
    transformer.transform({ ...given, options: { ...given.options, ...options } }),
};
