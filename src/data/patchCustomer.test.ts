import { CustomerService } from '@brenvo/api-client'
import { startSession } from '../services/session'
import { patchCustomer } from './patchCustomer'
import { customerService } from './restClients'

test.each(['timeout', 'sign-out', 'loss of access'])(
  'after a %s, a business is not saved any more',
  async event => {
    const { customer } = customerService
    let respond = (_list: never) => {}
    const list = new CustomerService.CancelablePromise<never>(resolve => (respond = resolve))
    jest.spyOn(customer, 'businessGetCustomerListWithMerchantConnections').mockReturnValue(list)
    const patch = jest.spyOn(customer, 'businessPatchCustomer')
    const request = patchCustomer({ customerUuid: 'bistro', attributes: { name: 'Bistro' } })
    if (event === 'timeout') request.cancel?.()
    else if (event === 'sign-out') startSession()
    const bistro = { id: 'bistro', attributes: { name: 'Bar' } }
    respond({ data: event === 'loss of access' ? [] : [bistro] } as never)
    await expect(request).rejects.toThrow()
    // the app then returns to Home
    if (event === 'loss of access') await expect(request).rejects.toMatchObject({ status: 403 })
    expect(patch).not.toHaveBeenCalled()
  },
)
