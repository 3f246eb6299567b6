#pragma once

#include <set>

#include "engine/core/Dictionary.h"
#include "goals/statistics/ZORGoalStatBase.h"

namespace ZOR {

// Counts the tokens that the player finds on the cards of a deal. A token is found when its card is turned face up, and
// lost when that move is undone.
// This game doesn't use the class.
class ZORDealObjectiveStatFindTravelTokens final : public ZORGoalStatBase {
 public:
  // Called with the number of the card, the number of found tokens, and the number of all tokens.
  using OnTokenCardFlipped = engine::Callback<int32_t, int32_t, int32_t>;

  ZORDealObjectiveStatFindTravelTokens() { saveGoalStatData = true; }

  // The cards that hold tokens in the current deal, by their numbers.
  engine::Dictionary<int32_t, engine::Ref<ZORCard>> GetTokenCards() const;
  int32_t GetNumFoundTokens() const { return static_cast<int32_t>(tokenCardsFound.size()); }
  void SetTokenListeners(OnTokenCardFlipped onRevealed, OnTokenCardFlipped onHidden);

  bool requiresPostMoveEvaluation() const override { return true; }
  bool Evaluate(const ZORGameLogic& argLogic) override;
  bool IsAchieved() const override { return tokenCardsFound.size() >= tokenCards.size(); }
  void ResetGoalStatProgress() override { tokenCardsFound.clear(); }
  // The number of found tokens, without those that are still flying to the header.
  int32_t GetGoalStatCurrentProgress() const override;
  int32_t GetGoalStatMaxProgress() const override { return static_cast<int32_t>(tokenCards.size()); }
  // argText lists the numbers of the cards, as in "3,17,40".
  void ImportStatValueFromDealObjective(int32_t argValue, int32_t argSecondaryValue, const std::string& argText,
                                        int32_t argActiveObjectiveType) override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  std::set<int32_t> tokenCards;
  std::set<int32_t> tokenCardsFound;
  OnTokenCardFlipped onTokenCardRevealed;
  OnTokenCardFlipped onTokenCardHidden;
};

}  // namespace ZOR
