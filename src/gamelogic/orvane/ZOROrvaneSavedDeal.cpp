#include "gamelogic/orvane/ZOROrvaneSavedDeal.h"

#include "engine/scene/Fields.h"

namespace ZOR::Orvane {

ZOROrvaneSavedDeal::ZOROrvaneSavedDeal(int32_t id, std::string_view deckString, std::string_view solutionString)
    : i(id), d(deckString.begin(), deckString.end()), s(solutionString.begin(), solutionString.end()) {}

void ZOROrvaneSavedDeal::Fields(engine::FieldVisitor& fields) {
  fields("i", i);
  fields("d", d);
  fields("s", s);
}

}  // namespace ZOR::Orvane
