type GraphqlFault = { path?: readonly (string | number)[] | null; errorType?: string | null }

const GAVE_UP = ['Lambda:Unhandled', 'ExecutionTimeout']

/** The fault by which the service gave up while it placed an order, so that nobody knows whether it did. */
export const isLambdaUnhandledError = <Fault extends GraphqlFault>(
  errors: readonly Fault[] | null | undefined,
): Fault | undefined =>
  errors?.find(({ path, errorType }) => path?.includes('placeOrder') && GAVE_UP.includes(errorType ?? ''))
