import { CustomerService } from '@brenvo/api-client'
import { startSession } from '../services/session'
import { patchCustomer } from './patchCustomer'
import { customerService } from './restClients'

test.each(['timeout', 'sign-out'])('after a %s, a business is not saved any more', async event => {
  const { customer } = customerService
  let respond = (_list: never) => {}
  const list = new CustomerService.CancelablePromise<never>(resolve => (respond = resolve))
  jest.spyOn(customer, 'businessGetCustomerListWithMerchantConnections').mockReturnValue(list)
  const patch = jest.spyOn(customer, 'businessPatchCustomer')
  const request = patchCustomer({ customerUuid: 'bistro', edited: { name: 'Bistro' } })
  if (event === 'timeout') request.cancel?.()
  else startSession()
  respond({ data: [{ id: 'bistro', attributes: { name: 'Bar' } }] } as never)
  await expect(request).rejects.toThrow()
  expect(patch).not.toHaveBeenCalled()
})
