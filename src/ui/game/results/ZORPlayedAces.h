#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

class ZORCustomizeItem;

// The four Aces of the cards that are on the table.
class ZORPlayedAces final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;

 private:
  engine::Ref<ZORCustomizeItem> cards;  // spades, hearts, clubs, diamonds
};

}  // namespace ZOR
