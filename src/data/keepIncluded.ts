/**
 * Keeps only those of the included resources that have this type. A newer service may also include others, such as a
 * deposit: as an item of the cart, it would count as an unavailable product, and nothing could be ordered.
 */
export const keepIncluded = <Response extends { included?: { type: string }[] }>(
  response: Response,
  type: NonNullable<Response['included']>[number]['type'],
): Response => ({ ...response, included: response.included?.filter(resource => resource.type === type) })
