export { useForm, useFormContext } from 'react-hook-form';
export { Form } from './Form';
