// Importing `expo` first gives every runtime the standard URL types.
import 'expo';
import './Root';
