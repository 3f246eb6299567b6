#include "events/weekly/ZORCommunityEventRankingView.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "events/weekly/ZORCommunityEventData.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

ENGINE_COMPONENT(ZORCommunityEventRankingView)

void ZORCommunityEventRankingView::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("rankingText", rankingText);
  fields("barPointer", barPointer);
}

void ZORCommunityEventRankingView::Init(ZORCommunityEventData& data) const {
  using Helper = ZORCommunityEventData::Helper;
  if (rankingText) {
    rankingText->text(ZORLocalization::Get(LocKey::ZOR::COMMUNITY_EVENTS_HUB_POPUP_HELPER,
                                           data.GetHelperRankingTopPlayersNumberText(Helper::Today)));
  }
  if (!barPointer) return;
  const float share = data.GetHelperPercentage(Helper::Today);
  barPointer->anchorMin({share, barPointer->anchorMin().y});
  barPointer->anchorMax({share, barPointer->anchorMax().y});
}

}  // namespace ZOR
