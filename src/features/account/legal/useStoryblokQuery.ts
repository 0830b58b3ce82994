import { ApolloClient, gql, HttpLink, InMemoryCache, type TypedDocumentNode } from '@apollo/client'
import { useQuery } from '@apollo/client/react'
import { answerLink } from '../../../data/answerLink'
import { storyblokToken, storyblokUri } from '../../../services/config'

export type ArticleContent = { _uid?: string; component?: string; body?: unknown }
type Answer = { ArticleItems: { items: ({ content: ArticleContent | null } | null)[] | null } | null }

const StoryblokQuery: TypedDocumentNode<Answer, { name: string }> = gql`
  query StoryblokQuery($name: String!) {
    ArticleItems(search_term: $name) {
      items {
        content {
          _editable
          _uid
          body
          component
        }
      }
    }
  }
`

let client: ApolloClient | undefined

/** The content service is somebody else's, so it gets a client that knows nothing of the sign-in. */
function initialiseStoryBlokClient() {
  client ??= new ApolloClient({
    cache: new InMemoryCache(),
    link: answerLink.concat(new HttpLink({ uri: storyblokUri, headers: { token: storyblokToken ?? '' } })),
  })
  return client
}

/** The articles of that name. An answer is kept for as long as the app runs, a failure isn't. */
export const useStoryblokQuery = ({ name }: { name: string }) =>
  useQuery(StoryblokQuery, { client: initialiseStoryBlokClient(), variables: { name } })
