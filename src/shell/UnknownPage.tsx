import { Redirect } from 'expo-router';

/** Unknown paths lead to the app's first page. */
export const UnknownPage = () => <Redirect href="/" />;
