export { useForm, useFormContext, useWatch } from 'react-hook-form';
export { Form } from './Form';
