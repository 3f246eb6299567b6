#include "events/travel/ZORDealObjectiveStatFindTravelTokens.h"

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "engine/assets/DefinitionType.h"
#include "engine/core/Text.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {
namespace {

constexpr std::string_view TOKEN_CARDS_KEY = "TokenCards";
constexpr std::string_view TOKEN_CARDS_FOUND_KEY = "TokenCardsFound";
constexpr std::string_view TOKEN_CARD_SEPARATOR = ",";

std::set<int32_t> Parse(const std::string& text) {
  std::set<int32_t> cards;
  for (const std::string& piece : engine::Split(text, TOKEN_CARD_SEPARATOR)) {
    int32_t card = 0;
    if (piece.empty()) continue;
    if (engine::ParseWhole(piece, card)) {
      cards.insert(card);
    } else {
      ZORLogger::LogErrorFormat("Travel Event Error: Failed to parse card {0}", piece);
    }
  }
  return cards;
}

std::string Print(const std::set<int32_t>& cards) {
  std::string text;
  for (const int32_t card : cards)
    text += (text.empty() ? "" : std::string(TOKEN_CARD_SEPARATOR)) + std::to_string(card);
  return text;
}

}  // namespace

ENGINE_DEFINITION(ZORDealObjectiveStatFindTravelTokens)

engine::Dictionary<int32_t, engine::Ref<ZORCard>> ZORDealObjectiveStatFindTravelTokens::GetTokenCards() const {
  engine::Dictionary<int32_t, engine::Ref<ZORCard>> cards;
  const auto playfield = ZORGameLogic::instance()->playfieldBase();
  for (const engine::Ref<ZORCard>& card : playfield->deck()->myCards()) {
    const int32_t number = ZORUtil::MapCardToNumber(card);
    if (tokenCards.contains(number)) cards.Add(number, card);
  }
  return cards;
}

void ZORDealObjectiveStatFindTravelTokens::SetTokenListeners(OnTokenCardFlipped onRevealed,
                                                             OnTokenCardFlipped onHidden) {
  onTokenCardRevealed = std::move(onRevealed);
  onTokenCardHidden = std::move(onHidden);
}

bool ZORDealObjectiveStatFindTravelTokens::Evaluate(const ZORGameLogic&) {
  for (const auto& [number, card] : GetTokenCards()) {
    const bool isSeen = card->sideShown() == ZORCardSide::Front;
    const bool hasChanged = isSeen ? tokenCardsFound.insert(number).second : tokenCardsFound.erase(number) > 0;
    if (!hasChanged) continue;
    DelegateExtensions::InvokeNullCheck(isSeen ? onTokenCardRevealed : onTokenCardHidden, number, GetNumFoundTokens(),
                                        GetGoalStatMaxProgress());
  }
  return IsAchieved();
}

int32_t ZORDealObjectiveStatFindTravelTokens::GetGoalStatCurrentProgress() const {
  const auto manager = Available<ZORTravelSouvenirEventsManager>();
  return GetNumFoundTokens() - (manager ? manager->GetNumTokenAnimationsInProgress() : 0);
}

void ZORDealObjectiveStatFindTravelTokens::ImportStatValueFromDealObjective(int32_t, int32_t,
                                                                            const std::string& argText, int32_t) {
  tokenCards = Parse(argText);
  tokenCardsFound.clear();
}

void ZORDealObjectiveStatFindTravelTokens::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetString(TOKEN_CARDS_KEY, Print(tokenCards));
  writer.SetString(TOKEN_CARDS_FOUND_KEY, Print(tokenCardsFound));
}

void ZORDealObjectiveStatFindTravelTokens::LoadMyData(ZAVIStorageReader& reader) {
  tokenCards = Parse(reader.GetString(TOKEN_CARDS_KEY, {}));
  tokenCardsFound = Parse(reader.GetString(TOKEN_CARDS_FOUND_KEY, {}));
}

}  // namespace ZOR
