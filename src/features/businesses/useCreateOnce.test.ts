import { renderHook } from '@testing-library/react'
import { FollowUpFailed, useCreateOnce } from './useCreateOnce'

test('only what the service has taken is not sent again', async () => {
  const refusal = new Error('refused')
  const create = jest.fn(async ({ name }: { name: string }) => `id of ${name}`).mockRejectedValueOnce(refusal)
  const followUp = jest.fn(async (id: string) => id).mockRejectedValueOnce(new Error('no list'))
  const { result, rerender } = renderHook(() => useCreateOnce(create, followUp))
  const save = (name: string) => {
    rerender()
    return result.current({ name })
  }

  await expect(save('Bar')).rejects.toBe(refusal)
  await expect(save('Bar')).rejects.toStrictEqual(new FollowUpFailed('no list'))
  await expect(save('Pub')).resolves.toBe('id of Pub')
  await expect(save('Bar')).resolves.toBe('id of Bar')
  expect(create.mock.calls.map(([{ name }]) => name)).toEqual(['Bar', 'Bar', 'Pub'])
})
