// What the played phone gets: the app, and beside it the sheet of all components.
import '../app/index';
import { AppRegistry } from 'react-native';

AppRegistry.registerComponent('sheet', () => require('./Sheet').Sheet);
