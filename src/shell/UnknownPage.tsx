import { Redirect } from 'expo-router';

/** An address that leads nowhere leads to the start. */
export const UnknownPage = () => <Redirect href="/" />;
