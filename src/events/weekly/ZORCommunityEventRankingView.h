#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORCommunityEventData;

// Shows how much the player contributes to the event, compared with other players.
class ZORCommunityEventRankingView final : public engine::Component {
 public:
  void Init(ZORCommunityEventData& data) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Set in the template. Both may be missing.
  engine::Ref<engine::Label> rankingText;
  engine::Ref<engine::RectTransform> barPointer;  // points at the player's place on a bar
};

}  // namespace ZOR
