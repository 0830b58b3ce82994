import { createEndpointClassFactory } from '../core/endpoints'
import type { PromotionCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<PromotionCalls>()

export const BannerPromotionService = createEndpointClass({
  getBannerList: ['GET /banners', ['filter'], { 403: 'Access denied' }],
})

export const FeatureFlagPromotionService = createEndpointClass({
  getFeatureFlags: ['GET /feature-flags', ['filter']],
})

export const IndustryCampaignPromotionService = createEndpointClass({
  getIndustryCampaign: ['GET /industry-campaigns/{campaignUuid}', ['campaignUuid'], { 404: 'Not Found' }],
  patchIndustryCampaign: [
    'POST /industry-campaigns/{campaignUuid}',
    ['campaignUuid', 'formData'],
    { 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity', 503: 'Service Unavailable' },
  ],
  getIndustryCampaignList: ['GET /industry-campaigns', ['page', 'filter']],
  postIndustryCampaign: [
    'POST /industry-campaigns',
    ['formData'],
    { 422: 'Unprocessable Entity', 503: 'Service Unavailable' },
  ],
  getIndustryCampaignListForSearchPush: ['GET /internal/industry-campaigns/get-for-search-push', ['filter']],
})

export const IndustryCampaignConsentPromotionService = createEndpointClass({
  postIndustryCampaignConsent: [
    'POST /industry-campaigns/{campaignUuid}/accept-toc',
    ['campaignUuid', 'formData'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access Denied', 404: 'Not Found' },
  ],
})

export const MerchantPromotionService = createEndpointClass({
  getMerchant: ['GET /merchants/{merchantUuid}', ['merchantUuid'], { 404: 'Not Found' }],
})

export const MerchantCampaignPromotionService = createEndpointClass({
  getMerchantsMerchantCampaignList: [
    'GET /merchants/{merchantUuid}/merchant-campaigns',
    ['merchantUuid', 'page', 'filter'],
  ],
  postMerchantProductBrandingCampaign: [
    'POST /merchant-campaigns/product-branding-campaign',
    ['formData'],
    { 422: 'Unprocessable Entity', 503: 'Service Unavailable' },
  ],
  getMerchantProductBrandingCampaign: [
    'GET /merchant-campaigns/product-branding-campaign/{campaignUuid}',
    ['campaignUuid'],
    { 404: 'Not Found' },
  ],
  patchMerchantProductBrandingCampaign: [
    'POST /merchant-campaigns/product-branding-campaign/{campaignUuid}',
    ['campaignUuid', 'formData'],
    { 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity', 503: 'Service Unavailable' },
  ],
  deleteMerchantCampaign: [
    'DELETE /merchant-campaigns/{campaignUuid}',
    ['campaignUuid'],
    { 403: 'Access denied', 404: 'Not Found' },
  ],
  getMerchantCampaignList: ['GET /merchant-campaigns', ['page', 'filter']],
})

export const SystemPromotionService = createEndpointClass({
  health: ['GET /health', []],
  ping: ['GET /ping', [], { 503: 'Service Unavailable' }],
})
