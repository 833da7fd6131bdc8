// The bundle for the simulated phone: the app, and the sheet of all components.
import '../app/index';
import { AppRegistry } from 'react-native';

AppRegistry.registerComponent('sheet', () => require('./Sheet').Sheet);
