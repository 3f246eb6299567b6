#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace engine {
class Label;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORCommunityEventData;

// How much the player helps, compared with others.
class ZORCommunityEventRankingView final : public engine::Component {
 public:
  void Init(ZORCommunityEventData& data) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  // Set in the template. Any may be missing.
  engine::Ref<engine::Label> rankingText;
  engine::Ref<engine::RectTransform> barPointer;  // below the bar that it points at
};

}  // namespace ZOR
