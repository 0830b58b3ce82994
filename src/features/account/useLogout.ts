import { appSignOut } from '../../services/signIn'

/** The signed-out screens show at once; the services are told meanwhile. */
export const useLogout = () => ({ logout: () => void appSignOut() })
