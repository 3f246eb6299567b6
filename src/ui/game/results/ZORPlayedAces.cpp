#include "ui/game/results/ZORPlayedAces.h"

#include "appearance/customize/ZORCustomizeItem.h"
#include "cards/ZORCardValues.h"
#include "cards/atlas/ZORCardDefinition.h"
#include "cards/atlas/ZORCardLoaderLogic.h"
#include "engine/scene/Fields.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

ENGINE_COMPONENT(ZORPlayedAces)

void ZORPlayedAces::OnEnable() {
  const auto logic = ZORGameLogic::instance();
  const auto face = logic ? logic->currentCardFace() : nullptr;
  if (!face) return;
  std::vector<std::string> names;
  for (const ZORCardSuit suit : {ZORCardSuit::Spades, ZORCardSuit::Hearts, ZORCardSuit::Clubs, ZORCardSuit::Diamonds}) {
    names.push_back(ZORCardLoaderLogic::FormatCardFaceName(suit, ZORCardRank::Ace, face->resourceName));
  }
  cards->ShowCards(*face, std::move(names));
}

void ZORPlayedAces::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("cards", cards);
}

}  // namespace ZOR
