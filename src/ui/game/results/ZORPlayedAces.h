#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

class ZORCustomizeItem;

// Shows the four Aces with the card face of the current deal.
class ZORPlayedAces final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;

 private:
  engine::Ref<ZORCustomizeItem> cards;  // in the order spades, hearts, clubs, diamonds
};

}  // namespace ZOR
