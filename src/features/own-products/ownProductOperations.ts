import { gql, type TypedDocumentNode } from '@apollo/client'
import { askGraphql, GraphqlRefusal, useGraphqlQuery } from '../../data/askGraphql'
import { logError } from '../../services/logging'
import { readAllAfterDoubt } from './productReadings'

/** A product that the customer keeps himself, as the service tells of it. */
export type UGCProduct = {
  directSku: string
  name: string
  merchantSku?: string | null
  salesUnit?: string | null
  typePackagingUnit?: string | null
  description?: string | null
  metadata?: { category?: { name?: string | null } | null } | null
}

type Texts = {
  name: string
  category: string
  typePackagingUnit: string
  salesUnit?: string
  merchantSku?: string
  description?: string
}
export type Connection = { merchantId: string; merchantConnectionId: string }
export type CreateUGCProductInput = Texts & Connection
export type UpdateUGCProductInput = Texts & { id: string }

type Result = { errors?: string[] | null }
export type Creation = Result & { newProductId?: string | null }
type Mutation<Name extends string, Input, Part = Result> = TypedDocumentNode<
  Record<Name, Part | null>,
  { input: Input }
>

function readIfInDoubt(error: unknown): never {
  if (!(error instanceof GraphqlRefusal)) readAllAfterDoubt()
  throw error
}

const createUGCProductMutation: Mutation<'createUGCProduct', CreateUGCProductInput, Creation> = gql`
  mutation CreateUGCProduct($input: CreateUGCProductInput!) {
    createUGCProduct(input: $input) { newProductId errors }
  }
`
export const createUGCProduct = (input: CreateUGCProductInput) =>
  askGraphql(createUGCProductMutation, { input }, answer => answer.createUGCProduct).catch(readIfInDoubt)

const updateUGCProductMutation: Mutation<'updateUGCProduct', UpdateUGCProductInput> = gql`
  mutation UpdateUGCProduct($input: UpdateUGCProductInput!) {
    updateUGCProduct(input: $input) { errors }
  }
`
export const updateUGCProduct = (input: UpdateUGCProductInput) =>
  askGraphql(updateUGCProductMutation, { input }, answer => answer.updateUGCProduct).catch(readIfInDoubt)

const deleteUGCProductMutation: Mutation<'deleteUGCProduct', { id: string }> = gql`
  mutation DeleteUGCProduct($input: DeleteUGCProductInput!) {
    deleteUGCProduct(input: $input) { errors }
  }
`
export const deleteUGCProduct = (id: string) =>
  askGraphql(deleteUGCProductMutation, { input: { id } }, answer => answer.deleteUGCProduct).catch(
    readIfInDoubt,
  )

const productQuery: TypedDocumentNode<{ product: UGCProduct | null }, { id: string }> = gql`
  query Product($id: ID!) {
    product(id: $id) {
      directSku name merchantSku salesUnit typePackagingUnit description metadata { category { name } }
    }
  }
`
/** A product as it is stored, also before the search knows. */
export const useProductQuery = (id: string) =>
  useGraphqlQuery(productQuery, {
    variables: { id },
    onError: error => logError(`Error while fetching product information ${error.message}`),
  })

type Check = { customerBusinessUnit: { products: { data: UGCProduct[] | null } | null } | null }

const productCheckQuery: TypedDocumentNode<Check, { id: string; productInput: object }> = gql`
  query ProductCheck($id: ID!, $productInput: ProductInput!) {
    customerBusinessUnit(id: $id) {
      id
      products(input: $productInput) {
        data { directSku name salesUnit typePackagingUnit description metadata { category { name } } }
      }
    }
  }
`
type Shop = Connection & { id: string; merchantBusinessUnitId: string }

/** What the search of a business unit shows of a product at this moment, if anything. */
export async function checkProduct({ id, ...shop }: Shop, directSku: string) {
  const productInput = { ...shop, filter: { directSku: [directSku] }, page: { offset: 0, limit: 1 } }
  const { data } = await askGraphql(
    productCheckQuery,
    { id, productInput },
    answer => answer.customerBusinessUnit?.products ?? { data: null },
  )
  return data?.[0]
}
