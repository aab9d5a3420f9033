export { ConferenceFormScreen as default } from '@/features/requests/to-owner/screens/ConferenceFormScreen';
