#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "cards/ZORCardValues.h"
#include "engine/core/Geometry.h"
#include "events/minigames/ZORMiniGameBase.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class Material;
class Sprite;
}  // namespace engine

namespace ZOR {

class ZORAudioRequest;
class ZORCard;
class ZORMiniGameMemoryData;
class ZORMiniGameMemoryReferences;
class ZORMiniGameMemoryUIController;

// Twelve pairs lie face down in a square without its middle, and the player turns two cards at a time. This class knows
// the rules and moves the cards; what a pair is worth is for whoever owns the game. The cards are those of the table,
// in the looks that the player chose.
class ZORMiniGameMemory : public ZORMiniGameBase {
 public:
  struct CardData {
    ZORCardRank rank = ZORCardRank::None;
    ZORCardSuit suit = ZORCardSuit::None;
    bool isFacingFront = false;  // for good: its pair is found
  };

  static constexpr int32_t GRID_SIZE = 5;
  static constexpr int32_t NUM_CARDS = 24;
  static constexpr int32_t MAX_POINTS_PER_MINI_GAME = NUM_CARDS / 2;
  static constexpr const char* CARD_LIST_DATA_STRING_KEY = "CardListDataStringKey";
  static constexpr const char* IS_FACING_FRONT_DATA_STRING_KEY = "IsFacingFrontDataStringKey";

  explicit ZORMiniGameMemory(engine::Ref<ZORMiniGameMemoryData> gameData) : gameData(gameData) {}

  engine::Callback<engine::Ref<ZORCard>, engine::Ref<ZORCard>> onMatchMadeCallback;
  engine::Callback<> closeButtonCallback;
  engine::Callback<> closeButtonLongPressCallback;  // where the template has a button that can be held
  engine::Callback<> onShownCallback;               // it covers the screen now
  // Its screen is gone, and with it the cards. The game was told to stop before.
  engine::Callback<> onDismissedCallback;

  // Points that the player has won since the game was opened.
  void IncrementMemoryPointsPending(int32_t amount);
  int32_t GetNumberOfCardsMatched() const;  // in pairs
  bool AreAllMatchesMade() const;
  const std::vector<CardData>& cardDataList() const { return _cardDataList; }
  const std::vector<engine::Ref<ZORCard>>& cards() const { return _cards; }  // in the order of the cells
  void ClearGameInProgress() { _cardDataList.clear(); }

  // Slides its screen out, then deactivates it.
  void Dismiss();
  engine::Ref<ZORMiniGameMemoryUIController> controller() const { return _controller; }
  engine::Ref<engine::Camera> GetMainCamera() const override;

  void Activate(engine::Callback<> argOnGameComplete) override;
  void Deactivate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool HasGameInProgress() const override { return !_cardDataList.empty(); }
  std::string GetMiniGameTypeName() const override { return "Memory"; }
  engine::Ref<ZAVIPresentableUIView> GetScreen() const override;
  int32_t GetMaxPointsPerMiniGame() const override { return MAX_POINTS_PER_MINI_GAME; }
  const ZORAudioHook* GetBrainPointAnimationEndedSound() override;
  void OnTouchStarted(glm::vec3 touchWorldCoord) override;
  void HandleScreenSizeChanged() override;

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  // Missing where points have no picture.
  virtual std::shared_ptr<engine::Sprite> GetMemoryPointBrainImageSprite() const = 0;
  // The share of the room that the cards take.
  virtual float GetMaxGameRectSizeRatio() const = 0;
  ZOREventParameters GetMiniGameEndGameRelatedAnalytics(ZOREventParameters argParameters) const override;

 private:
  static constexpr float DEAL_ANIMATION_MOVE_DURATION = 0.25f;
  static constexpr float DEAL_ANIMATION_MOVE_DELAY_OFFSET = 0.065f;
  static constexpr float TIME_TO_WAIT_AFTER_GAME_WON = 2.25f;
  static constexpr float WINNING_ANIMATION_DURATION = 0.5f;
  static constexpr float WINNING_ANIMATION_DELAY = 1.75f;

  using Card = engine::Ref<ZORCard>;

  void ShuffleNewCards();
  void CreateCards();
  void UpdateCardImages();
  void LayOutCards();
  void OnScreenMoved();
  void DealCards();
  void FinishDealing();

  Card GetCardAt(glm::vec3 touchWorldCoord) const;
  bool LiesInPlace(const Card& card) const;
  void OnCardTouched(const Card& card);
  void PlayTurnSounds(ZORCardRank rank, bool isMatch) const;
  void OnMatchMade(const Card& first, const Card& second);
  void CheckForGameWon();
  void FinishWonGame();

  const engine::Ref<ZORMiniGameMemoryData> gameData;
  std::vector<CardData> _cardDataList;

  // While it is open.
  engine::Ref<ZORMiniGameMemoryUIController> _controller;
  engine::Ref<ZORMiniGameMemoryReferences> references;
  std::vector<Card> _cards;
  std::shared_ptr<engine::Material> cardMaterial;  // the table's, with the tone of this game's own cloth
  std::array<glm::vec3, NUM_CARDS> places{};
  Card firstCardChosen;
  bool shouldPerformDealAnimation = false;
  bool isWon = false;  // until its cards have gone
  ZORRunningTweens dealing;
  ZORRunningTweens running;
  std::shared_ptr<ZORAudioRequest> dealSound;
  size_t nextAudioClipIndexForMatchedCards = 0;
  int32_t numMemoryPointsPending = 0;
};

}  // namespace ZOR
