// A module of its own, so that loading it late brings this one part of the library and not the whole.
export { AppRegistry } from 'react-native';
