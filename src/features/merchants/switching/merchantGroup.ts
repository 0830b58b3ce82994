import type { Connection, Unit } from '@brenvo/api-client'
import { CustomerService } from '@brenvo/api-client'
import { isMerchantDeactivated, isPendingConnection } from '../connectionState'

const { INVITATION_PENDING, NO_CUSTOMER } = CustomerService.CustomerStatus

/** The connections of one business to one merchant; each has a customer number of its own. */
export type MerchantGroup = readonly Connection[]

/** What a closed block shows of a merchant; the rest stands behind its last row. */
const SHOWN_UNITS = 3

type Active = { connectionId: string | undefined; unitId: string | undefined }

/** What the block of a merchant shows. Where the app works now comes first. */
export function describeGroup(group: MerchantGroup, active: Active, isFullListOpened: boolean) {
  const isActive = ({ merchantConnectionId }: Connection) => merchantConnectionId === active.connectionId
  const isActiveUnit = (unit: Unit) => unit.customerBusinessUnitUuid === active.unitId
  const rows = group.map(connection => {
    const units = unitsOf(connection)
    return { connection, units: isActive(connection) ? firstWhere(units, isActiveUnit) : units }
  })
  const businessUnitsCount = group.reduce((count, connection) => count + countOf(connection), 0)
  const [closedRow] = firstWhere(rows, ({ connection }) => isActive(connection))

  return {
    rows: isFullListOpened
      ? rows
      : closedRow
        ? [{ ...closedRow, units: closedRow.units.slice(0, SHOWN_UNITS) }]
        : [],
    businessUnitsCount,
    hasMoreBusinessUnitsToShow:
      !isFullListOpened && businessUnitsCount > (group.length === 1 ? SHOWN_UNITS : 1),
    hasDeactivatedConnections: group.some(connection =>
      isMerchantDeactivated(connection.customerConnectionStatus),
    ),
  }
}

const unitsOf = ({ customerBusinessUnits }: Connection) =>
  (customerBusinessUnits ?? []).filter(({ active }) => active)

export const isPending = (connection: Connection) =>
  isPendingConnection(connection.customerStatus, unitsOf(connection).length)

const countOf = (connection: Connection) => (isPending(connection) ? 1 : unitsOf(connection).length)

const firstWhere = <Item>(items: readonly Item[], isFirst: (item: Item) => boolean) => [
  ...items.filter(isFirst),
  ...items.filter(item => !isFirst(item)),
]

/** Cards that belong together share their frame. */
export function getUnitCardType(count: number, index: number) {
  if (count === 1) return 'single'
  if (index === 0) return 'top'
  return index === count - 1 ? 'bottom' : 'middle'
}

export function getUnitCartVariation({ customerStatus }: Connection, isSelected: boolean) {
  if (isSelected) return 'selected'
  return customerStatus === INVITATION_PENDING || customerStatus === NO_CUSTOMER ? 'pending' : 'base'
}
