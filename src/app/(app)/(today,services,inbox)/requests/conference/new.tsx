export { ConferenceFormScreen as default } from '@/features/requests/rq/screens/ConferenceFormScreen';
