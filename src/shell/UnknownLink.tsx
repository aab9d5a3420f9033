import { Redirect } from 'expo-router';

/** A link of another version of the app, or a damaged one: the employee is better off at home than on an error page. */
export const UnknownLink = () => <Redirect href="/" />;
