import { signedInUser } from './access.ts'
import { connectionView } from './connections.ts'
import { type Route, record } from './service.ts'

export const routes: Route[] = [
  {
    method: 'GET',
    path: '/customer/customers/merchant-connections',
    handle({ world, user }) {
      const { businesses, connections } = world.store
      const data = Object.entries(businesses)
        .filter(([, { team }]) => team[user])
        .map(([id, { team, ...business }]) =>
          record('customers', id, {
            ...business,
            merchantConnections: Object.values(connections)
              .filter(connection => connection.business === id)
              .map(connection => connectionView(world, connection)),
          }),
        )
      return { body: { data } }
    },
  },
  {
    method: 'GET',
    path: '/customer/user-profile-info',
    handle(call) {
      const { password, state, blocked, ...profile } = signedInUser(call)
      return { body: { data: record('user-profile-info', call.user, profile) } }
    },
  },
]
